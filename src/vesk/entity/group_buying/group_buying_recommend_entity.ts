import { paged } from '@/vesk_base/entity/paged';
import { int, one, real, record, text } from '@/vesk_base/entity/record';

/** The price is in yuan. */
class SkuInfo extends record({ id: int, name: text, imageUrl: text, price: real }) {}

/** A group buy that the user may join. */
export class RecommendData extends record({
  /** The number of pieces bought so far. */
  currentNum: int,
  defaultSku: int,
  endDate: int,
  frontAmount: real,
  id: int,
  /** 1 when the user has joined. */
  joinStatus: int,
  maxNum: int,
  /** The number of pieces that the group buy needs to succeed. */
  minNum: int,
  sharingNo: text,
  skuInfo: one(() => SkuInfo),
  spuId: int,
  status: int,
  createTime: text,
}) {
  get hasJoined() {
    return this.joinStatus === 1;
  }

  get missingNum() {
    return (this.minNum ?? 0) - (this.currentNum ?? 0);
  }

  override toJson() {
    const { skuInfo: _, ...json } = super.toJson();
    return json;
  }
}

export class GroupBuyingRecommendEntity extends record(paged(() => RecommendData)) {}
