import { w } from '@/platform/screen';
import { DefaultPageStatusFactory } from '@/vesk_base/factory/default_page_status_factory';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';

import { AppTheme } from '../../res/theme/app_theme';
import { SheetStatusView } from '../../widgets/status/sheet_status_view';
import { NoData, NoOrders, SheetNoNetwork, TapToRetry } from '../../widgets/status/status_views';

/** The status views for the lists of topics and cases. */
export class DesignTopicPageStatusFactory extends DefaultPageStatusFactory {
  override fetchEmptyStatusWidget() {
    return (
      <TapToRetry onRetry={this.onRetry}>
        <NoOrders text="暂无数据" />
      </TapToRetry>
    );
  }
}

/** The status views for the drawer with the goods of a topic. */
export class BottomStorePageStatusFactory extends DefaultPageStatusFactory {
  override fetchEmptyStatusWidget() {
    return (
      <SheetStatusView title="推荐商品" style={titleStyle()} height={w(320)}>
        <NoData text="当前商品已下架" />
      </SheetStatusView>
    );
  }

  override fetchNetExceptionStatusWidget() {
    return (
      <SheetStatusView title="推荐商品" style={titleStyle()} height={w(420)} closesInside={false}>
        <SheetNoNetwork onRetry={this.onRetry} />
      </SheetStatusView>
    );
  }
}

const titleStyle = () => ({ ...AppTheme.black1116, fontWeight: FontWeightExt.medium });
