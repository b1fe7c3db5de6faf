/*
 * Finds a payment by its prepay id in one table and its order in the other. A request without
 * `isConfirmed` reads both and changes nothing; a confirmed one marks the payment and settles the
 * order.
 */
import type { Json } from '@/vesk_base/entity/record';
import { OrderStatus } from '@/vesk/entity/orders/my_tab_order_info';
import type { WechatPayApp } from '@/vesk/entity/orders/order_payment_entities';

import { orderSeed, settle } from '../seed/orders';
import { paymentSeed } from '../seed/payments';
import { isGenuine } from '../wechat_pay';
import type { World } from '../world';

/** WeChat's own server, which the pay sheet of its far end asks. It tells the platform what has been paid. */
export default function weChat({ server, store }: World) {
  const payments = store.open('payments', paymentSeed);
  const orders = store.open('orders', orderSeed);

  server.post<{ Body: Json<WechatPayApp> & { isConfirmed?: boolean } }>(
    '/wechat/pay',
    async ({ body }, reply) => {
      const refuse = (message: string) => reply.code(403).send({ message });
      const payment = payments.find(it => it.prepayId !== null && it.prepayId === body.prepayid);
      if (!payment || !isGenuine(body)) return refuse('支付验证签名失败');
      // Each payment must refer to an existing order, or the check of its status below throws.
      const order = orders.find(it => it.id === payment.orderId)!;
      // Comes before the check of the order's status, so that a repeated request hears that the
      // payment is done and not that the order is closed.
      if (payment.isPaid) return refuse('该订单已支付');
      if (order.orderStatus !== OrderStatus.unpaid) return refuse('订单已关闭');
      if (body.isConfirmed) {
        // From here on, a second confirmation of this payment is refused.
        payment.isPaid = true;
        settle(order, payment.amount);
      }
      return { merchant: 'Terravo', title: order.orderName, amount: payment.amount.toFixed(2) };
    },
  );
}
