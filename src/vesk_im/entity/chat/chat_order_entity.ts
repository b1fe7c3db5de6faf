import { int, list, optional, record, text } from '@/vesk_base/entity/record';

import { intAsText, realAsText } from '../number_as_text';

export class GoodsInfoList extends record({ img: text, spuName: text, skuName: text }) {}

const OrderFields = record({
  orderId: int,
  orderNo: text,
  orderStatus: int,
  orderStatusName: text,
  goodsNum: intAsText,
  /** In yuan, like the deposit. */
  goodsAmount: realAsText,
  depositAmount: realAsText,
  goodsInfoList: optional(list(() => GoodsInfoList)),
});

/** The order about which a customer contacts the service staff. */
export class ChatOrderEntity extends OrderFields {
  /** A missing count or amount is 0. */
  static override fromJson<T>(this: new () => T, json: unknown): T {
    const order = OrderFields.fromJson.call(this, json) as ChatOrderEntity;
    order.goodsNum ??= 0;
    order.goodsAmount ??= 0;
    order.depositAmount ??= 0;
    return order as T;
  }
}
