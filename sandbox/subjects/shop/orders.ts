/*
 * Serves a user's orders from the `OrderBook` and cancels them on request. A cancellation goes
 * through the book, whose `cancelled` event then triggers the message to the buyer, so orders that
 * run out are announced in the same way. The two test endpoints search accounts and orders by the
 * values in the body, without a signed-in user.
 */
import { MessageElemTypeEnum as NodeType } from '@/easy_im/entity/message_node';
import { OrderStatus } from '@/vesk/entity/orders/my_tab_order_info';

import { OrderBook } from '../../books/order_book';
import { bookingsOf, forList, inDetail } from '../../books/order_views';
import { type Call, fail } from '../../call';
import { now } from '../../clock';
import { SMALL_GOODS } from '../../seed/shop/orders';
import type { World } from '../../world';

/** Lists, shows and cancels orders; `purchases.ts` creates them. */
export default function orders(world: World) {
  const { accounts, api, im, server } = world;
  const book = OrderBook.of(world);
  // Binds the lookup to the caller's user id. The parameter's name varies, because the endpoints
  // send the order's id as `orderId`, `lastId` or `id`.
  const find = (call: Call, name = 'orderId') => book.find(call.user.id, call.int(name));

  api.get(
    'order/queryToBePaidOrderNum',
    ({ user }) => book.ordersOf(user.id).filter(it => it.status === OrderStatus.unpaid).length,
  );

  api.get('order/list', call => {
    const status = call.int('orderStatus');
    const all = book.ordersOf(call.user.id);
    // Finds the order `lastId` before filtering: if its status has changed meanwhile, the filter would remove it.
    const start = call.int('lastId') ? all.indexOf(find(call, 'lastId')) + 1 : 0;
    // Filters before it limits, so a page holds up to `rows` matching orders. With the ids 9, 8,
    // 7, 6 and `lastId` 8, `start` is 2 and the page begins at 7.
    return all
      .slice(start)
      .filter(it => status === OrderStatus.all || it.status === status)
      .slice(0, call.int('rows'))
      .map(forList);
  });

  api.get('order/queryOrderDetail/:orderId', call => inDetail(find(call)));
  api.get('order/queryOrderStatus/:orderId', call => ({ orderStatus: find(call).status }));
  api.get('order/queryOrderPayRecords', call => bookingsOf(find(call)));

  api.put('order/updateOrderStatus', call => {
    const order = find(call, 'id');
    // Cancelling is the only change of status accepted here; `fail` ends the request before the
    // book is touched.
    if (call.int('orderStatus') !== OrderStatus.cancelled) fail(400, '订单状态错误');
    book.cancel(order);
  });

  // Notifies the buyer. The app then updates the number of unpaid orders.
  book.cancelled.listen(({ order, hasRunOut }) => {
    const buyer = accounts.all.find(it => it.id === order.customerId);
    // The type lets the app tell an order that ran out from one that was cancelled on request.
    const type = hasRunOut ? 'sys_order_auto_cancel' : 'sys_order_cancel';
    const data = JSON.stringify({ type, params: { orderId: order.id, orderCode: order.orderNo } });
    if (buyer) im.send('administrator', { receiver: buyer.tid, node: { nodeType: NodeType.Custom, data } });
  });

  /** Creates `count` unpaid orders for `user`. */
  server.post<{ Body: { user: string; count: number } }>('/_test/orders', async ({ body }) => {
    const { id } = accounts.named(body.user) ?? fail(404, `There is no account "${body.user}"`);
    // Varies the number of lines: with three goods, the orders get 3, 2, 1 and then 3 lines again.
    // The remainder stays below the length, so the slice is not empty.
    for (let index = 0; index < body.count; index++)
      book.place({
        customerId: id,
        lines: SMALL_GOODS.slice(index % SMALL_GOODS.length).map(line => line()),
      });
    return {};
  });

  /** Sets the payment deadline of an order to `seconds` from now. */
  server.post<{ Body: { orderId: number; seconds: number } }>('/_test/deadline', async ({ body }) => {
    const order = book.all.find(it => it.id === body.orderId) ?? fail(404, `No order ${body.orderId}`);
    // Counts from the sandbox's clock, in milliseconds. Zero or a negative number makes the
    // deadline due at once.
    order.deadline = now() + body.seconds * 1000;
    return {};
  });
}
