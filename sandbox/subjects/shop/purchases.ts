import { randomBytes } from 'node:crypto';

import { FOR_A_HOUSE, isDelivered } from '@/vesk/entity/checkout/product_category';

import { Houses } from '../../books/houses';
import { dueOf, type Line, type Order, priceOf, totalOf } from '../../books/order';
import { OrderBook } from '../../books/order_book';
import { inYuan } from '../../books/order_views';
import { type Call, fail } from '../../call';
import { deliveryAddressSeed } from '../../seed/shop/delivery_addresses';
import { findSku, nameOf } from '../../seed/shop/products';
import { payRequest } from '../../wechat_pay';
import type { World } from '../../world';

/** The body of an order from the app. */
interface Request {
  orderDetails?: { productId?: string; number?: string; price?: string | null }[];
  /** The app sends the two amounts and `price`, in fen, only for an order by quotation. */
  totalAmount?: string | null;
  receivableAmount?: string | null;
  estateId?: string;
  customerAddressId?: number;
  remarks?: string;
  params?: string | { origin: string };
}

/** Creates orders, and prepares their payment by WeChat. */
export default function purchases(world: World) {
  const { api, store } = world;
  const book = OrderBook.of(world);
  const houses = new Houses(store);
  const addresses = store.open('delivery_addresses', deliveryAddressSeed);

  /** Places an order. Refuses it if a price that the app sends differs from the product's. */
  function buy(call: Call): Order {
    const { user, body } = call;
    const { orderDetails, estateId, customerAddressId, remarks, params, ...sheet } = body as Request;
    const { productId, number, price } = orderDetails?.[0] ?? {};
    const { product, sku } = findSku(Number(productId)) ?? fail(404, '商品已下架');
    const line: Line = {
      productId: sku.id,
      type: product.categoryTypeId,
      spuName: product.name,
      name: nameOf(product, sku.valueIds),
      imageUrl: sku.imageUrl ?? product.imageUrl,
      unit: product.unitName,
      number: /^[1-9]\d{0,4}$/.test(String(number)) ? Number(number) : fail(400, '请选择数量'),
      price: sku.price,
      deposit: product.deposit,
    };
    const named = [price, sheet.totalAmount, sheet.receivableAmount].filter(
      it => it !== undefined && it !== null,
    );
    if (named.some(it => Number(it) !== totalOf(priceOf([line])))) fail(400, '报价已变更，请重新确认');

    const estate = estateId ? houses.toChange(call, Number(estateId)) : undefined;
    const address = customerAddressId
      ? (addresses.find(it => it.id === customerAddressId && it.braskId === user.id && !it.deleted) ??
        fail(404, '收货地址不存在'))
      : undefined;
    // Only an order by quotation names prices. It skips these checks: the buyer has agreed on it with the staff.
    if (!named.length) {
      const beyondLeast = line.number - product.minimumOrderQuantity;
      if (beyondLeast < 0 || beyondLeast % product.stepLength) fail(400, '购买数量不符合售卖规则');
      if (isDelivered(line.type) && !address) fail(400, '请选择收货地址');
      if (line.type === FOR_A_HOUSE && !estate) fail(400, '请绑定房屋');
    }
    return book.place({
      customerId: user.id,
      lines: [line],
      estate,
      address,
      remarks,
      params: typeof params === 'object' ? params.origin : params,
    });
  }

  api.post('order/createAppOrder', call => {
    const asked = call.body.orderPayRecordDTO as { id?: number; orderId?: number } | undefined;
    const order = asked ? book.find(call.user.id, Number(asked.orderId)) : buy(call);
    const payment = dueOf(order) ?? fail(400, '该订单无需支付');
    // A stale page may still ask for a stage that has been paid. The buyer must not pay the next stage by mistake.
    if (asked && asked.id !== payment.id) fail(400, '该笔款项已支付，请刷新后查看');
    payment.prepayId = `wx${randomBytes(16).toString('hex')}`;
    return { id: order.id, payRecordId: payment.id, wechatPayApp: payRequest(payment.prepayId) };
  });

  api.get('order/queryAppOrderPayResult', call => {
    const order = book.find(call.user.id, call.int('id'));
    const payment =
      order.payments.find(it => it.id === call.int('payRecordId')) ?? fail(404, '支付记录不存在');
    return {
      id: payment.id,
      orderId: order.id,
      amount: inYuan(totalOf(payment)),
      payStatus: payment.payTime ? 1 : 0,
      payType: 1,
      completed: order.payments.every(it => it.payTime),
    };
  });
}
