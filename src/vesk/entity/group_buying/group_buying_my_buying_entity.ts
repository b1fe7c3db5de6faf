import { paged } from '@/vesk_base/entity/paged';
import { int, one, real, record, text } from '@/vesk_base/entity/record';

class SkuInfo extends record({ id: text, imageUrl: text, name: text, price: text }) {}

/** An order of the user in a group buy. Amounts are in yuan. */
export class MyBuyingData extends record({
  actualIncomeAmountDecimal: real,
  buyCount: int,
  /** Of a finished group buy: 1 has come about, 0 has not. */
  joinStatus: int,
  orderId: int,
  orderNo: text,
  payTime: int,
  refundAmountDecimal: real,
  /** What is still to be paid. */
  remainAmountDecimal: real,
  /** 4 waits for the merchant, 5 is on its way, 6 received, 7 completed. */
  serveStatus: int,
  sharingId: int,
  /** 1 under way, 3 finished. */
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
