import { View } from 'react-native';

import type { LifecycleState } from '@/platform/app/app_life_types';
import { scaledStyles, w } from '@/platform/screen';
import { NetworkReturnedEvent } from '@/vesk_base/event/network_returned_event';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { BaseState } from '@/vesk_base/widgets/base_state';
import { LoadedView } from '@/vesk_base/widgets/loaded_view';

import type { MyTabOrderInfo, OrderStatus } from '../../../entity/orders/my_tab_order_info';
import { OrderPaySuccessEvent, RefreshOrderListsEvent } from '../../../event/orders/order_events';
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
    this.on(OrderPaySuccessEvent, () => this.model.refresh());
    this.on(RefreshOrderListsEvent, () => this.model.changeListData());
    this.on(NetworkReturnedEvent, () => this.model.retryFailedRefresh());
  }

  override didChangeAppLifecycleState(state: LifecycleState) {
    if (state === 'resumed') void this.model.refreshQuietly();
  }

  private openDetail({ id }: MyTabOrderInfo) {
    if (id !== null) void NavigatorUtils.push('/myBuyingOrderDetail', { params: { orderId: id } });
  }

  private askToCancel({ id }: MyTabOrderInfo) {
    if (id === null) return;
    showCancelConfirmDialog(async close => {
      await this.model.cancelOrder({ id });
      close();
      VeskApplication.eventBus.fire(new RefreshOrderListsEvent());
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
                  onTap={() => this.openDetail(order)}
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
