import type { MyTabOrderInfo } from '../../../entity/orders/my_tab_order_info';

/** Up to this many orders fit into the picker; more of them scroll. */
export const FEW = 3;

export const rowHeightOf = (order: MyTabOrderInfo) => (order.hasOneLine ? 177 : 197);

export const listHeightOf = (orders: MyTabOrderInfo[]) =>
  orders.length > FEW ? 538 : orders.reduce((sum, it) => sum + rowHeightOf(it), 16);
