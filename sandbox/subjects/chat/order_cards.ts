/*
 * Sends one custom message per requested order, all to the same chat and in the caller's name. The
 * orders are looked up first, then the chat and card type are chosen once, and the loop builds
 * each card from the order's lines with `cardOf`.
 */
import { MessageElemTypeEnum as NodeType } from '@/easy_im/entity/message_node';
import { ORDER_STATUS_NAMES } from '@/vesk/entity/orders/my_tab_order_info';
import { yuan } from '@/vesk_base/utils/money';

import { fillInAddresses } from '../../addresses';
import { type Order, priceOf } from '../../books/order';
import { OrderBook } from '../../books/order_book';
import { fail } from '../../call';
import { chatGroupSeed } from '../../seed/chat/chat_groups';
import { serviceGroup } from '../../seed/chat/chats';
import type { World } from '../../world';

/** Shows orders as cards in chats. */
export default function orderCards(world: World) {
  const { api, im, store } = world;
  const book = OrderBook.of(world);
  const groups = store.open('chat_groups', chatGroupSeed);

  api.post('order/shareOrderCard', call => {
    const { id, tid } = call.user;
    const { orderIdList } = call.body;
    if (!Array.isArray(orderIdList)) return fail(400, '参数错误: orderIdList');
    // Looks up all orders under the caller's id before the first send, so an error for one id
    // means that no card goes out.
    const orders = orderIdList.map(it => book.find(id, Number(it)));
    const peer = call.int('userId', null);
    // A stored group matches only if the caller is its owner. A missing `chatGroupId` is null and
    // matches none. If `userId` is given, it takes precedence over the group.
    const group = groups.find(it => it.id === call.int('chatGroupId', null) && it.userId === id);
    // Without a match in `groups`, the card goes to the customer service, whose chats are not stored there.
    const chat = peer
      ? { receiver: `brask_${peer}` }
      : { groupID: group?.imGroupId ?? serviceGroup(tid, 0).groupID };
    const type = peer ? 'single_share_order_card' : 'group_share_order_card';
    for (const order of orders) {
      // Works on the finished JSON text, so the whole card passes through `fillInAddresses`,
      // including the image of each line.
      const data = fillInAddresses(JSON.stringify({ type, params: cardOf(order) }), call.request);
      im.send(tid, { ...chat, node: { nodeType: NodeType.Custom, data } });
    }
  });
}

function cardOf({ id, orderNo, status, lines }: Order) {
  // Both sums cover all lines of the order. `goodsNum` counts lines, so an order with three lines
  // shows "3".
  const { amount, deposit } = priceOf(lines);
  return {
    orderId: id,
    title: `订单编号：${orderNo}`,
    goodsNum: String(lines.length),
    goodsAmount: yuan(amount),
    depositAmount: yuan(deposit),
    orderStatus: String(status),
    orderStatusName: ORDER_STATUS_NAMES[status],
    goodsInfoList: lines.map(({ imageUrl, spuName, name }) => ({ imag: imageUrl, spuName, skuName: name })),
  };
}
