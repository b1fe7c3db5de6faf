/*
 * Handles the orders of a customer from purchase to payment: listing, cancelling, buying, and
 * asking for the result. An order and its payment are separate records joined by `orderId`, and
 * whether something is due is always decided by `openPaymentOf`. Orders are looked up among the
 * caller's own, so a foreign id gives the same 404 as an unknown one. The app first creates or
 * resumes a payment, then asks for its result with the ids it received.
 */
import { randomBytes } from 'node:crypto';

import { OrderStatus } from '@/vesk/entity/orders/my_tab_order_info';

import { type Call, fail } from '../call';
import { now } from '../clock';
import { deliveryAddressSeed } from '../seed/delivery_addresses';
import { estateSeed } from '../seed/estates';
import { newOrder, type Order, orderSeed, setStatus } from '../seed/orders';
import { newPayment, type Payment, paymentSeed } from '../seed/payments';
import { productSeed } from '../seed/products';
import { payRequest } from '../wechat_pay';
import type { World } from '../world';

/**
 * One day in milliseconds.
 */
const TIME_TO_PAY = 24 * 3_600_000;

/** What the app sends to buy something. */
interface Purchase {
  /**
   * Numbers arrive as text, and only the first entry is bought. `productId` holds the id of a SKU,
   * not of a product.
   */
  orderDetails?: { productId?: string; number?: string; price?: string | null }[];
  estateId?: string;
  customerAddressId?: number;
  remarks?: string;
  /**
   * Either the text itself or an object, of which only `origin` is kept.
   */
  params?: string | { origin: string };
}

export default function orders({ api, store }: World) {
  const all = store.open('orders', orderSeed);
  const payments = store.open('payments', paymentSeed);
  const products = store.open('products', productSeed);
  const estates = store.open('estates', estateSeed);
  const addresses = store.open('delivery_addresses', deliveryAddressSeed);

  const ordersOf = ({ user }: Call) => all.filter(it => it.customerId === user.id);
  const find = (call: Call, id: number) => ordersOf(call).find(it => it.id === id) ?? fail(404, '订单不存在');
  // Both records must agree: the order is unpaid and has a payment that is not yet made. A
  // cancelled order therefore has nothing due, even though its payment record remains.
  const openPaymentOf = (order: Order) =>
    order.orderStatus === OrderStatus.unpaid
      ? payments.find(it => it.orderId === order.id && !it.isPaid)
      : undefined;

  /** As the app gets it: with what is due at the moment. */
  function present(order: Order) {
    // An order created 20 hours ago has 14,400,000 ms left. After a day the value stays at 0, but
    // the status of the order is not changed here.
    const payment = openPaymentOf(order);
    return {
      ...order,
      showPaymentEntry: !!payment,
      remainTime: payment ? Math.max(order.createTime + TIME_TO_PAY - now(), 0) : 0,
      orderPayRecordVO: payment && {
        amount: payment.amount,
        payParted: false,
        deposited: false,
        id: payment.id,
        orderId: order.id,
        type: 1,
      },
    };
  }

  api.get('order/queryToBePaidOrderNum', call => ordersOf(call).filter(openPaymentOf).length);

  api.get('order/list', call => {
    const status = call.int('orderStatus');
    // The app pages by id, newest first: 0 starts at the top, and 40 continues with the orders
    // below 40. Unlike a page number, this does not shift when new orders arrive.
    const lastId = call.int('lastId');
    return ordersOf(call)
      .filter(it => status === OrderStatus.all || it.orderStatus === status)
      .filter(it => !lastId || it.id < lastId)
      .sort((a, b) => b.id - a.id)
      .slice(0, call.int('rows'))
      .map(present);
  });

  api.get('order/queryOrderStatus/:orderId', call => ({
    orderStatus: find(call, call.int('orderId')).orderStatus,
  }));

  api.put('order/updateOrderStatus', call => {
    const order = find(call, call.int('id'));
    // Cancelling is the only change of status that the app may ask for.
    if (call.int('orderStatus') !== OrderStatus.cancelled) fail(400, '订单状态错误');
    // This also refuses a second cancellation, because the order is no longer unpaid.
    if (!openPaymentOf(order)) fail(400, '该订单不能取消');
    setStatus(order, OrderStatus.cancelled);
  });

  /** Nobody is believed about prices: only what is bought counts. */
  function buy({ user, body }: Call): Payment {
    const { orderDetails, estateId, customerAddressId, remarks, params } = body as Purchase;
    const { productId, number, price } = orderDetails?.[0] ?? {};
    const product = products.find(it => it.skus.some(sku => String(sku.id) === productId));
    if (!product) return fail(404, '商品已下架');
    // A number that is missing, 0 or not numeric fails before the order is built. An estate or
    // address that is not the caller's is left undefined instead of being refused.
    const order = newOrder({
      id: Math.max(...all.map(it => it.id)) + 1,
      customerId: user.id,
      product,
      sku: product.skus.find(it => String(it.id) === productId)!,
      number: Number(number) || fail(400, '请选择数量'),
      estate: estates.find(it => String(it.id) === estateId && it.braskId === user.id),
      address: addresses.find(it => it.id === customerAddressId && it.braskId === user.id),
      remarks,
      params: typeof params === 'object' ? params.origin : params,
    });
    // The app sends the price in hundredths. Rounding is needed because 19.9 * 100 gives
    // 1989.9999999999998, which would not equal 1990. Without a price there is no comparison. The
    // check comes before both pushes, so a refused purchase leaves neither an order nor a payment.
    if (price && Number(price) !== Math.round(order.totalAmount * 100)) fail(400, '报价已变更，请重新确认');
    const payment = newPayment(order);
    all.push(order);
    payments.push(payment);
    return payment;
  }

  api.post('order/createAppOrder', call => {
    const due = call.body.orderPayRecordDTO as { orderId?: number } | undefined;
    // With `orderPayRecordDTO` the app pays for an existing order; without it, it buys something
    // new.
    const payment = due ? openPaymentOf(find(call, Number(due.orderId))) : buy(call);
    if (!payment) return fail(400, '该订单无需支付');
    // Each attempt gets a new id, "wx" and 32 hex digits, which replaces that of an earlier
    // attempt. It must be set before `payRequest` reads it.
    payment.prepayId = `wx${randomBytes(16).toString('hex')}`;
    return { id: payment.orderId, payRecordId: payment.id, wechatPayApp: payRequest(payment.prepayId) };
  });

  api.get('order/queryAppOrderPayResult', call => {
    const order = find(call, call.int('id'));
    // The payment must belong to this very order, so the id of another order's payment gives a
    // 404.
    const payment = payments.find(it => it.id === call.int('payRecordId') && it.orderId === order.id);
    if (!payment) return fail(404, '支付记录不存在');
    return {
      id: payment.id,
      orderId: order.id,
      amount: payment.amount,
      payStatus: Number(payment.isPaid),
      payType: 1,
      completed: order.debtAmount === 0,
    };
  });
}
