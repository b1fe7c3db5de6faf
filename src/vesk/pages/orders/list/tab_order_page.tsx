import { View } from 'react-native';

import type { LifecycleState } from '@/platform/app/app_life_types';
import { scaledStyles, w } from '@/platform/screen';
import { NetworkReturnedEvent } from '@/vesk_base/event/network_returned_event';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { BaseState } from '@/vesk_base/widgets/base_state';
import { LoadedView } from '@/vesk_base/widgets/loaded_view';
import { NotifyOrderStatusChangedEvent } from '@/vesk_im/event/channel_event';

import type { MyTabOrderInfo, OrderStatus } from '../../../entity/orders/my_tab_order_info';
import { OrderPaySuccessEvent } from '../../../event/orders/order_events';
import { RefreshActionType } from '../detail/refresh_action_type';
import { showCancelConfirmDialog } from '../parts/cancel_dialog';
import { OrderList } from '../parts/order_list';
import { OrderPageStatusFactory } from '../parts/status_factories';
import { MyTabOrderItem } from './my_tab_order_item';
import { TabOrderPageVM } from './tab_order_page_vm';

/** One tab of the user's orders. */
export class TabOrderPage extends BaseState<{ orderStatus: OrderStatus }> {
  private readonly model = new TabOrderPageVM(this.props.orderStatus);

  override get isPageObserver() {
    return false;
  }

  override initState() {
    // The server reports a cancellation too, which the user may have left behind or made on another page.
    for (const event of [OrderPaySuccessEvent, NotifyOrderStatusChangedEvent])
      this.on(event, () => this.model.refresh());
    this.on(NetworkReturnedEvent, () => this.model.retryFailedRefresh());
  }

  override didChangeAppLifecycleState(state: LifecycleState) {
    if (state === 'resumed') void this.model.refreshQuietly();
  }

  private async openDetail({ id }: MyTabOrderInfo) {
    if (id === null) return;
    const result = await NavigatorUtils.push('/myBuyingOrderDetail', { params: { orderId: id } });
    if (result === RefreshActionType.CancelOrderActionRefresh) await this.model.changeListData();
  }

  private askToCancel({ id }: MyTabOrderInfo) {
    if (id === null) return;
    showCancelConfirmDialog(async close => {
      await this.model.cancelOrder({ id });
      close();
      await this.model.changeListData();
    });
  }

  override render() {
    return (
      <LoadedView
        model={this.model}
        StatusFactory={OrderPageStatusFactory}
        builder={model => (
          <View style={styles.page}>
            <OrderList
              model={model}
              bottom={w(40)}
              onRefresh={() => model.customRefresh()}
              renderOrder={order => (
                <MyTabOrderItem
                  model={model}
                  order={order}
                  onTap={() => void this.openDetail(order)}
                  onCancel={() => this.askToCancel(order)}
                />
              )}
            />
          </View>
        )}
      />
    );
  }
}

const styles = scaledStyles(() => ({ page: { flex: 1, backgroundColor: '#F2F3F4' } }));
