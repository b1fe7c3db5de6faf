/*
 * Turns a purchase request into an order and hands out what the app needs to pay for it, then
 * reports on that payment. `buy` builds one order line from the product list and passes it to the
 * order book, which also finds existing orders for later payments. Both ways meet in the payment
 * that `dueOf` returns. The app gets the ids of the order and the payment, and sends them back to
 * ask for the result.
 */
import { randomBytes } from 'node:crypto';

import { type Call, fail } from '../call';
import { dueOf, type Line, type Order, priceOf, whole } from '../order';
import { OrderBook } from '../order_book';
import { inYuan } from '../order_views';
import { deliveryAddressSeed } from '../seed/delivery_addresses';
import { estateSeed } from '../seed/estates';
import { nameOf, productSeed } from '../seed/products';
import { payRequest } from '../wechat_pay';
import type { World } from '../world';

/** What the app sends to buy something. */
interface Request {
  orderDetails?: { productId?: string; number?: string; price?: string | null }[];
  estateId?: string;
  customerAddressId?: number;
  remarks?: string;
  params?: string | { origin: string };
}

/** Makes orders, and sends their buyers to WeChat. */
export default function purchases(world: World) {
  const { api, store } = world;
  const book = OrderBook.of(world);
  const products = store.open('products', productSeed);
  const estates = store.open('estates', estateSeed);
  const addresses = store.open('delivery_addresses', deliveryAddressSeed);

  /** Nobody is believed about prices: only what is bought counts. */
  function buy({ user, body }: Call): Order {
    const { orderDetails, estateId, customerAddressId, remarks, params } = body as Request;
    // Just the first entry of `orderDetails` is used. If there is none, `productId` stays
    // undefined, matches no sku and leads to the 404 below.
    const { productId, number, price } = orderDetails?.[0] ?? {};
    // `productId` names a sku, not a product, and comes as a string, so the numeric sku ids are
    // converted for the comparison.
    const product = products.find(it => it.skus.some(sku => String(sku.id) === productId));
    if (!product) return fail(404, '商品已下架');
    const sku = product.skus.find(it => String(it.id) === productId)!;
    // The line copies names, picture, price and deposit from the product and its sku. A count that
    // is missing, zero or not a number is refused with 400.
    const line: Line = {
      productId: sku.id,
      type: product.categoryTypeId,
      spuName: product.name,
      name: nameOf(product, sku.valueIds),
      imageUrl: sku.imageUrl ?? product.imageUrl,
      unit: product.unitName,
      number: Number(number) || fail(400, '请选择数量'),
      price: sku.price,
      deposit: product.deposit,
    };
    // A quote is optional. If there is one, it must equal the price computed from the line, so
    // that a buyer with an outdated page confirms again; it never becomes the price of the order.
    if (price && Number(price) !== whole(priceOf([line]))) fail(400, '报价已变更，请重新确认');
    // House and address must match both the id that was sent and the buyer. Somebody else's id
    // gives undefined, just like an unknown one.
    return book.place({
      customerId: user.id,
      lines: [line],
      estate: estates.find(it => String(it.id) === estateId && it.braskId === user.id),
      address: addresses.find(it => it.id === customerAddressId && it.braskId === user.id),
      remarks,
      params: typeof params === 'object' ? params.origin : params,
    });
  }

  api.post('order/createAppOrder', call => {
    const asked = call.body.orderPayRecordDTO as { id?: number; orderId?: number } | undefined;
    // With `orderPayRecordDTO` the app pays for an order that exists, which is looked up under the
    // caller's id; without it, a new order is placed first.
    const order = asked ? book.find(call.user.id, Number(asked.orderId)) : buy(call);
    const payment = dueOf(order) ?? fail(400, '该订单无需支付');
    // A page that still shows a stage which has been paid must not pay the next one.
    if (asked && asked.id !== payment.id) fail(400, '该笔款项已支付，请刷新后查看');
    // The id is `wx` and 32 hex digits, from 16 random bytes. It is kept on the payment, and
    // asking again for the same payment replaces it.
    payment.prepayId = `wx${randomBytes(16).toString('hex')}`;
    return { id: order.id, payRecordId: payment.id, wechatPayApp: payRequest(payment.prepayId) };
  });

  api.get('order/queryAppOrderPayResult', call => {
    const order = book.find(call.user.id, call.int('id'));
    const payment = order.payments.find(it => it.id === call.int('payRecordId')) ?? fail(404, '支付记录不存在');
    // `payStatus` is about the requested payment, `completed` about the whole order: if the first
    // of two payments is paid, they are 1 and false.
    return {
      id: payment.id,
      orderId: order.id,
      amount: inYuan(whole(payment)),
      payStatus: payment.payTime ? 1 : 0,
      payType: 1,
      completed: order.payments.every(it => it.payTime),
    };
  });
}
