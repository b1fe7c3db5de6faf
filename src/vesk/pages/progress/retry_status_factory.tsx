import { DefaultPageStatusFactory } from '@/vesk_base/factory/default_page_status_factory';
import { R } from '@/vesk_base/res/r';
import { ViewState } from '@/vesk_base/view_model/view_state_model';
import { CommonPageWrapper } from '@/vesk_base/widgets/common_page_wrapper';

/** For pages on which a failed request ends in the empty view: that one offers another try too. */
export class RetryStatusFactory extends DefaultPageStatusFactory {
  override fetchEmptyStatusWidget() {
    return (
      <CommonPageWrapper
        image={R.libAssetsStateEmptyNoData}
        package="vesk_base"
        text="您还没有任何数据~"
        state={ViewState.empty}
        onRetry={this.onRetry}
      />
    );
  }
}
