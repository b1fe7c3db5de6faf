import {
  DefaultPageStatusFactory,
  DefaultStatusPageEmpty,
} from '@/vesk_base/factory/default_page_status_factory';

/** For pages on which a failed request ends in the empty view: that one offers another try too. */
export class RetryStatusFactory extends DefaultPageStatusFactory {
  override fetchEmptyStatusWidget() {
    return <DefaultStatusPageEmpty onRetry={this.onRetry} />;
  }
}
