import { OrderStatus } from '../../../entity/orders/my_tab_order_info';
import type { OrderDetailEntity } from '../../../entity/orders/order_detail_entity';

/** Lists what has been paid and what is owed or refunded. Empty until something has been paid. */
export function summaryOf(order: OrderDetailEntity) {
  const rows = (goods: [string, string], deposit: [string, string]) =>
    [
      { label: '实付', amount: order.getActualIncomeAmount(), isPaid: true },
      { label: goods[0], amount: goods[1], isPaid: false },
      { label: '押金实付', amount: order.getDepositActualIncomeAmount(), isPaid: true },
      { label: deposit[0], amount: deposit[1], isPaid: false },
    ].filter(it => it.amount);

  const paid = order.actualIncomeAmount || order.depositActualIncomeAmount || 0;
  switch (order.orderStatus) {
    case OrderStatus.unpaid:
    case OrderStatus.underWay:
    case OrderStatus.completed:
      return paid > 0
        ? rows(['欠款', order.getDebtAmount()], ['押金欠款', order.getDepositDebtAmount()])
        : [];
    case OrderStatus.cancelled:
      return paid
        ? rows(['退款', order.getRefundAmount()], ['押金退款', order.getDepositRefundAmount()])
        : [];
    default:
      return [];
  }
}
