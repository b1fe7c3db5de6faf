import { type Field, int, list, optional, record, text } from '@/vesk_base/entity/record';
import { realText } from '@/vesk_base/utils/real_text';

/** A number that travels as text; an empty text is 0. */
const numberAsText = (form: RegExp, write: (value: number) => string): Field<number> => ({
  read(value) {
    const digits = text.read(value);
    if (digits && !form.test(digits)) throw new TypeError(`"${digits}" is no number`);
    return Number(digits);
  },
  write,
});

const count = numberAsText(/^[+-]?\d+$/, String);
const amount = numberAsText(/^[+-]?(\d+\.?\d*|\.\d+)(e[+-]?\d+)?$/i, realText);

export class GoodsInfoList extends record({ img: text, spuName: text, skuName: text }) {}

const OrderFields = record({
  orderId: int,
  orderNo: text,
  orderStatus: int,
  orderStatusName: text,
  goodsNum: count,
  /** In yuan, as the deposit is. */
  goodsAmount: amount,
  depositAmount: amount,
  goodsInfoList: optional(list(() => GoodsInfoList)),
});

/** The order that a customer brings into a chat with the service staff. */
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
