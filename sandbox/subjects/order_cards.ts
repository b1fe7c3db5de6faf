/*
 * Sends the caller's orders to a chat, as one custom message per order that carries just the order
 * id.
 */
import { MessageElemTypeEnum as NodeType } from '@/easy_im/entity/message_node';

import { fail } from '../call';
import { chatGroupSeed } from '../seed/chat_groups';
import { serviceGroup } from '../seed/chats';
import { orderSeed } from '../seed/orders';
import type { World } from '../world';

/** Shows orders as cards in chats. */
export default function orderCards({ api, im, store }: World) {
  const orders = store.open('orders', orderSeed);
  const groups = store.open('chat_groups', chatGroupSeed);

  api.post('order/shareOrderCard', call => {
    const { id, tid } = call.user;
    const chatGroupId = call.int('chatGroupId', null);
    // A group counts only if it is listed for the caller. A missing id or a group of someone else
    // leads to the customer service.
    const group = groups.find(it => it.id === chatGroupId && it.userId === id);
    // Every customer has a line to the customer service, which is not listed.
    const groupID = group?.imGroupId ?? serviceGroup(tid, 0).groupID;
    for (const orderId of call.body.orderIdList as number[]) {
      // An order of another customer is answered as if it did not exist.
      if (!orders.some(it => it.id === orderId && it.customerId === id)) fail(404, '订单不存在');
      const data = JSON.stringify({ type: 'group_share_order_card', params: { orderId } });
      im.send(tid, { groupID, node: { nodeType: NodeType.Custom, data } });
    }
  });
}
