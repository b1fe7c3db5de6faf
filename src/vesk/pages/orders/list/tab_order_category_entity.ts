import { type MyTabOrderInfo, OrderStatus } from '../../../entity/orders/my_tab_order_info';

/** Which payment controls the card of an order shows. */
export class TabOrderCategoryEntity {
  /** True if a payment is due: the card then shows its bar of buttons. */
  readonly isExpanded: boolean;
  readonly canCancel: boolean;
  readonly hasCountdown: boolean;
  /** The amount due, in yuan. */
  readonly amount: number;
  /** The text of the button that pays. Empty if the server does not offer a payment: there is no button then. */
  readonly btnTitle: string;

  constructor(order: MyTabOrderInfo) {
    const { orderStatus, orderPayRecordVO: due } = order;
    const isUnpaid = orderStatus === OrderStatus.unpaid;
    this.isExpanded = !!due && (isUnpaid || orderStatus === OrderStatus.underWay);
    this.canCancel = this.isExpanded && isUnpaid && (order.totalActualIncomeAmount ?? 0) <= 0;
    this.hasCountdown = this.isExpanded && isUnpaid && (order.remainTime ?? 0) > 0;
    this.amount = this.isExpanded ? (due?.amount ?? 0) : 0;
    this.btnTitle = this.isExpanded && order.showPaymentEntry ? '去支付' : '';
  }
}
