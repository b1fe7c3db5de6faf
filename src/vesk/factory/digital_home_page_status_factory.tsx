/*
 * Retries after a tap on the empty, error or offline view by wrapping each in `TapToRetry` with
 * the factory's `onRetry`; the busy view stays as inherited.
 */
import {
  DefaultPageStatusFactory,
  DefaultStatusPageEmpty,
} from '@/vesk_base/factory/default_page_status_factory';

import { TapToRetry } from '../widgets/status/status_views';

/** Status views for pages that show one record. A tap anywhere retries. */
export class DigitalHomePageStatusFactory extends DefaultPageStatusFactory {
  /**
   * The wrapper alone gets `onRetry` here; `DefaultStatusPageEmpty` is rendered without it.
   */
  override fetchEmptyStatusWidget() {
    return (
      <TapToRetry onRetry={this.onRetry}>
        <DefaultStatusPageEmpty />
      </TapToRetry>
    );
  }

  override fetchErrorStatusWidget() {
    return (
      <TapToRetry onRetry={this.onRetry} hasButtons>
        {super.fetchErrorStatusWidget()}
      </TapToRetry>
    );
  }

  override fetchNetExceptionStatusWidget() {
    return (
      <TapToRetry onRetry={this.onRetry} hasButtons>
        {super.fetchNetExceptionStatusWidget()}
      </TapToRetry>
    );
  }
}
