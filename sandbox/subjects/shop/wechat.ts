/*
 * Handles a request of the payment sheet in two modes. Without `isConfirmed` it only returns the
 * title and amount; with it, the book also records the payment. Both pass the same checks first.
 */
import type { WechatPayApp } from '@/vesk/entity/orders/order_payment_entities';
import type { Json } from '@/vesk_base/entity/record';
import { yuan } from '@/vesk_base/utils/money';

import { dueOf, type Payment, totalOf } from '../../books/order';
import { OrderBook } from '../../books/order_book';
import { isGenuine } from '../../wechat_pay';
import type { World } from '../../world';

/** WeChat's server, which the payment sheet of our fake WeChat SDK calls. It reports payments to the platform. */
export default function weChat(world: World) {
  const book = OrderBook.of(world);

  world.server.post<{ Body: Json<WechatPayApp> & { isConfirmed?: boolean } }>(
    '/wechat/pay',
    async ({ body }, reply) => {
      const refuse = (message: string) => reply.code(403).send({ message });
      // The first check keeps payments that have not been prepared from matching a request without
      // an id.
      const isMeant = ({ prepayId }: Payment) => !!prepayId && prepayId === body.prepayid;
      const order = book.all.find(it => it.payments.some(isMeant));
      const payment = order?.payments.find(isMeant);
      if (!order || !payment || !isGenuine(body)) return refuse('支付验证签名失败');
      if (payment.payTime) return refuse('该订单已支付');
      // Compares objects, so `dueOf` must return the very entry of `order.payments`. A paid stage
      // has been refused before, with its own message.
      if (payment !== dueOf(order)) return refuse('订单已关闭');
      if (body.isConfirmed) book.pay(order, payment);
      return { merchant: 'Terravo', title: order.lines[0]?.spuName, amount: yuan(totalOf(payment)) };
    },
  );
}
