/*
 * Tells the user that a case has been taken down when there is no data, lets a tap retry, and
 * shows network failures like other errors.
 */
import { DefaultPageStatusFactory } from '@/vesk_base/factory/default_page_status_factory';

import { NoData, TapToRetry } from '../../widgets/status/status_views';

export class CaseDetailPageStatusFactory extends DefaultPageStatusFactory {
  override fetchEmptyStatusWidget() {
    return (
      <TapToRetry onRetry={this.onRetry}>
        <NoData text="该案例已下架~" />
      </TapToRetry>
    );
  }

  override fetchNetExceptionStatusWidget() {
    return this.fetchErrorStatusWidget();
  }
}
