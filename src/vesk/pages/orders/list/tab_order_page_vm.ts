import { ask, type AskOptions } from '@/vesk_base/api/ask';
import { RefreshListViewStateModel } from '@/vesk_base/view_model/refresh_list_view_state_model';

import { CancelOrderApi, MyOrderStatusApi, MyTabOrderListInfoApi } from '../../../api/orders/order_apis';
import { type MyTabOrderInfo, OrderStatus } from '../../../entity/orders/my_tab_order_info';
import { OrderOrigin } from '../../../event/orders/order_events';
import { Payment } from '../../../view_model/payment';
import { mayCancel, payOpenRecord } from '../order_actions';

/** The user's orders of one status, or all of them. */
export class TabOrderPageVM extends RefreshListViewStateModel<MyTabOrderInfo> {
  /** Id of the last order that has loaded; the next page starts after it. */
  private lastId = 0;
  /** The refresh that `changeListData` has just started. The list's header waits for it instead of starting another. */
  private started: Promise<unknown> | null = null;
  /** Deadlines by this device's clock, because `remainTime` counts from the moment when the order was loaded. */
  private readonly deadlines = new WeakMap<MyTabOrderInfo, number>();
  private readonly checked = new WeakSet<MyTabOrderInfo>();

  constructor(readonly orderStatus: OrderStatus) {
    super();
  }

  protected override async loadData({ pageNum, quiet }: { pageNum: number } & AskOptions) {
    const params = {
      lastId: pageNum === 1 ? 0 : this.lastId,
      rows: this.pageSize,
      orderStatus: this.orderStatus,
    };
    return (await this.answerOf(new MyTabOrderListInfoApi(), params, { quiet })) ?? [];
  }

  protected override onCompleted(page: MyTabOrderInfo[]) {
    this.lastId = page.at(-1)?.id ?? this.lastId;
    Payment.noteShown(page);
    for (const order of page) this.deadlines.set(order, Date.now() + (order.remainTime ?? 0));
  }

  deadlineOf(order: MyTabOrderInfo) {
    return this.deadlines.get(order) ?? 0;
  }

  /** Called by the list when its refresh header appears. Refreshes, unless `changeListData` has just done so. */
  customRefresh() {
    return this.started ?? this.refresh();
  }

  /** Refreshes and shows the list's refresh header. Does not join a running refresh, which may be stale. */
  changeListData(options?: AskOptions) {
    const refresh = (this.started = this.refresh(options));
    if (this.idle) this.refreshController.requestRefresh();
    this.started = null;
    return refresh;
  }

  protected override reload(options?: AskOptions) {
    return this.changeListData(options);
  }

  /** Shows the order as cancelled at once, and restores its status if the request fails. */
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

  /** Checks once whether the server has cancelled an order whose deadline has passed. */
  async checkExpired(order: MyTabOrderInfo) {
    if (order.id === null || this.checked.has(order)) return;
    this.checked.add(order);
    const { result } = await this.ask(new MyOrderStatusApi(), { orderId: order.id }, { quiet: true });
    if (result?.orderStatus !== OrderStatus.cancelled) return;
    if (this.orderStatus === OrderStatus.unpaid) return this.changeListData();
    // A refresh may have replaced the record of the order meanwhile.
    const listed = this.list.find(it => it.id === order.id);
    this.setStatus(listed, OrderStatus.cancelled);
  }

  private setStatus(order: MyTabOrderInfo | undefined, status: number | null) {
    if (!order) return;
    order.orderStatus = status;
    this.notifyListeners();
  }
}
