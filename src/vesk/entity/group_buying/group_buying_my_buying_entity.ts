import { paged } from '@/vesk_base/entity/paged';
import { int, one, real, record, text } from '@/vesk_base/entity/record';

class SkuInfo extends record({ id: text, imageUrl: text, name: text, price: text }) {}

/** The user's order in a group buy. Amounts are in yuan. */
export class MyBuyingData extends record({
  actualIncomeAmountDecimal: real,
  buyCount: int,
  /** For a finished group buy: 1 succeeded, 0 failed. */
  joinStatus: int,
  orderId: int,
  orderNo: text,
  payTime: int,
  refundAmountDecimal: real,
  /** The amount still to be paid. */
  remainAmountDecimal: real,
  /** 4 waiting for the merchant, 5 shipped, 6 received, 7 completed. */
  serveStatus: int,
  sharingId: int,
  /** 1 running, 3 finished. */
  sharingStatus: int,
  signedAmountDecimal: real,
  skuId: int,
  skuInfo: one(() => SkuInfo),
  endDate: int,
  remainAmount: real,
}) {
  override toJson() {
    const { skuInfo: _, ...json } = super.toJson();
    return json;
  }
}

export class GroupBuyingMyBuyingEntity extends record(paged(() => MyBuyingData)) {}
