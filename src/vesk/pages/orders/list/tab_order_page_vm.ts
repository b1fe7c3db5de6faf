import { ask } from '@/vesk_base/api/ask';
import { RefreshListViewStateModel } from '@/vesk_base/view_model/refresh_list_view_state_model';

import { CancelOrderApi, MyOrderStatusApi, MyTabOrderListInfoApi } from '../../../api/orders/order_apis';
import { type MyTabOrderInfo, OrderStatus } from '../../../entity/orders/my_tab_order_info';
import { OrderOrigin } from '../../../event/orders/order_events';
import { Payment } from '../../../view_model/payment';
import { mayCancel, payOpenRecord } from '../order_actions';

/** The user's orders of one status, or all of them. */
export class TabOrderPageVM extends RefreshListViewStateModel<MyTabOrderInfo> {
  /** The order that the next page follows. It moves only when a page has arrived. */
  private lastId = 0;
  private pulled: Promise<unknown> | null = null;
  /** On this device's clock: an order's `remainTime` was true when it arrived. */
  private readonly deadlines = new WeakMap<MyTabOrderInfo, number>();
  private readonly lookedAfter = new WeakSet<MyTabOrderInfo>();

  constructor(readonly orderStatus: OrderStatus) {
    super();
  }

  protected override async loadData({ pageNum }: { pageNum: number }) {
    const params = {
      lastId: pageNum === 1 ? 0 : this.lastId,
      rows: this.pageSize,
      orderStatus: this.orderStatus,
    };
    const orders = await this.answerOf(new MyTabOrderListInfoApi(), params, { quiet: this.isQuiet });
    return orders ?? [];
  }

  protected override onCompleted(page: MyTabOrderInfo[]) {
    this.lastId = page.at(-1)?.id ?? this.lastId;
    Payment.noteShown(page);
    for (const order of page) this.deadlines.set(order, Date.now() + (order.remainTime ?? 0));
  }

  deadlineOf(order: MyTabOrderInfo) {
    return this.deadlines.get(order) ?? 0;
  }

  /** What the list does when its header comes out. */
  customRefresh() {
    return (this.pulled = this.refresh());
  }

  /** Begins anew, under the header where there is one. A refresh that is under way may know too little. */
  async changeListData() {
    this.pulled = null;
    if (this.idle) this.refreshController.requestRefresh();
    return (await (this.pulled ?? this.refresh())) ?? null;
  }

  protected override beginAnew() {
    return this.changeListData();
  }

  /** The order shows as cancelled at once, and as it was when that does not come true. */
  async cancelOrder({ id }: { id: number }) {
    const order = this.list.find(it => it.id === id);
    if (order && !mayCancel(order)) return;
    const before = order?.orderStatus ?? null;
    this.setStatus(order, OrderStatus.cancelled);
    const params = { id, orderStatus: OrderStatus.cancelled };
    const { success } = await ask(new CancelOrderApi(), params, { quiet: true });
    if (!success) this.setStatus(order, before);
  }

  go2Pay({ orderPayRecordVO }: MyTabOrderInfo) {
    if (orderPayRecordVO) payOpenRecord(OrderOrigin.orderList, orderPayRecordVO);
  }

  /** Asks, once, what has become of an order whose time has run out. */
  async lookAfterExpired(order: MyTabOrderInfo) {
    if (order.id === null || this.lookedAfter.has(order)) return;
    this.lookedAfter.add(order);
    const { result } = await this.ask(new MyOrderStatusApi(), { orderId: order.id }, { quiet: true });
    if (result?.orderStatus !== OrderStatus.cancelled) return;
    if (this.orderStatus === OrderStatus.unpaid) return this.changeListData();
    // A refresh may have brought another record of it meanwhile.
    const listed = this.list.find(it => it.id === order.id);
    this.setStatus(listed, OrderStatus.cancelled);
  }

  private setStatus(order: MyTabOrderInfo | undefined, status: number | null) {
    if (!order) return;
    order.orderStatus = status;
    this.notifyListeners();
  }
}
