import { View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { DefaultPageStatusFactory } from '@/vesk_base/factory/default_page_status_factory';
import { refreshViews } from '@/vesk_base/widgets/refresh_views';

import { AppTheme } from '../../../res/theme/app_theme';
import { SheetStatusView } from '../../../widgets/status/sheet_status_view';
import { NoData, NoOrders, SheetNoNetwork, TapToRetry } from '../../../widgets/status/status_views';

export class OrderPageStatusFactory extends DefaultPageStatusFactory {
  override fetchEmptyStatusWidget() {
    return (
      <TapToRetry onRetry={this.onRetry}>
        <NoOrders text="您还没有相关订单~" />
      </TapToRetry>
    );
  }
}

/** The status views for the sheet in which the user chooses an order to send to a chat. */
export class SendOrderPageStatusFactory extends DefaultPageStatusFactory {
  override fetchBusyStatusWidget() {
    return (
      <View accessible accessibilityRole="progressbar" accessibilityLabel="加载中" style={styles.busy}>
        {refreshViews.busy({ size: w(45) })}
      </View>
    );
  }

  override fetchEmptyStatusWidget() {
    return (
      <SheetStatusView title="请选择您要咨询的订单" style={AppTheme.grey3316} height={w(420)}>
        <NoData text="您还没有相关订单~" />
      </SheetStatusView>
    );
  }

  override fetchErrorStatusWidget() {
    return (
      <SheetStatusView
        title="请选择您要咨询的订单"
        style={AppTheme.grey3316}
        height={w(420)}
        closesInside={false}
      >
        {super.fetchErrorStatusWidget()}
      </SheetStatusView>
    );
  }

  override fetchNetExceptionStatusWidget() {
    return (
      <SheetStatusView title="请选择您要咨询的订单" style={AppTheme.grey3316} height={w(420)}>
        <SheetNoNetwork onRetry={this.onRetry} />
      </SheetStatusView>
    );
  }
}

const styles = scaledStyles(() => ({
  busy: { width: w(375), height: w(812), alignItems: 'center', justifyContent: 'center' },
}));
