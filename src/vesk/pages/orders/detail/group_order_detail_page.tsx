import type { LifecycleState } from '@/platform/app/app_life_types';
import { NetworkReturnedEvent } from '@/vesk_base/event/network_returned_event';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { ProviderWidget } from '@/vesk_base/widgets/provider_widget';
import { NotifyOrderStatusChangedEvent } from '@/vesk_im/event/channel_event';
import { VeskIM } from '@/vesk_im/vesk_im';

import type { AttachFiles, OrderDetailEntity } from '../../../entity/orders/order_detail_entity';
import { OrderPaySuccessEvent, RefreshOrderListsEvent } from '../../../event/orders/order_events';
import { DigitalHomePageStatusFactory } from '../../../factory/digital_home_page_status_factory';
import { underAppBar } from '../../../factory/under_app_bar';
import { floatDataOf } from '../order_actions';
import { showCancelConfirmDialog } from '../parts/cancel_dialog';
import type { OrderDetailArg } from '../routes';
import { BottomPayWidget } from './bottom_pay_widget';
import { DetailFrame } from './detail_frame';
import {
  ConnectWidget,
  GroupOrderDetailAddressInfoWidget,
  GroupOrderDetailAttachFilesWidget,
  GroupOrderDetailOrderInfoWidget,
  IncomeExpenditureWidget,
  RoomInfoWidget,
} from './detail_sections';
import { GroupOrderStoreInfoWidget } from './goods_section';
import { GroupOrderDetailViewModel } from './group_order_detail_view_model';

export class GroupOrderDetailPage extends BaseScaffoldState<{ arg: OrderDetailArg }> {
  private readonly model = new GroupOrderDetailViewModel(this.props.arg.orderId);

  override initState() {
    for (const event of [OrderPaySuccessEvent, NotifyOrderStatusChangedEvent])
      this.on(event, () => this.model.reload());
    // Only if the order has loaded (`idle`). Otherwise the status view, which shows the error, loads it again.
    this.on(NetworkReturnedEvent, () => this.model.idle && this.model.reload());
  }

  /** Reloads, since the order may have been paid in WeChat without a callback to the app, or on another phone. */
  override didChangeAppLifecycleState(state: LifecycleState) {
    if (state === 'resumed') void this.model.reload();
  }

  /** Reloads, since the user may come back from the chat, where customer service can change the amount due. */
  override didPopNext() {
    super.didPopNext();
    void this.model.reload();
  }

  private readonly back = () => this.close();

  private readonly refreshDetailPage = () => void this.model.initData();

  private readonly askToCancel = () =>
    showCancelConfirmDialog(async close => {
      if (!(await this.model.orderCancel())) return;
      VeskApplication.eventBus.fire(new RefreshOrderListsEvent());
      close();
      await this.model.initData();
    });

  private readonly openRecords = () =>
    void NavigatorUtils.push('/incomeExpensesRecordPage', { params: { orderId: this.model.orderId } });

  private async openFile(file: AttachFiles) {
    if (this.model.isDownloadFile(file)) this.showLoading();
    await this.model.openFile(file).finally(() => this.hideLoading());
  }

  override buildBody() {
    return (
      <ProviderWidget
        model={this.model}
        onModelReady={this.refreshDetailPage}
        pageStatusFactory={underAppBar(
          new DigitalHomePageStatusFactory({ onRetry: this.refreshDetailPage }),
          { offlineTitle: '网络错误', onBack: this.back },
        )}
        builder={({ data }) => data && this.buildOrder(data)}
      />
    );
  }

  private buildOrder(order: OrderDetailEntity) {
    return (
      <>
        <DetailFrame
          model={this.model}
          onBack={this.back}
          goods={<GroupOrderStoreInfoWidget order={order} />}
        >
          <GroupOrderDetailAttachFilesWidget order={order} onOpen={file => void this.openFile(file)} />
          <IncomeExpenditureWidget order={order} onPress={this.openRecords} />
          <GroupOrderDetailAddressInfoWidget order={order} />
          <RoomInfoWidget order={order} />
          <GroupOrderDetailOrderInfoWidget order={order} />
          <ConnectWidget
            connectCustomer={() =>
              void VeskIM.instance.enterCustomerServiceConversation({ floatData: floatDataOf(order) })
            }
          />
        </DetailFrame>
        <BottomPayWidget order={order} onCancel={this.askToCancel} onPay={() => this.model.orderToPay()} />
      </>
    );
  }
}
