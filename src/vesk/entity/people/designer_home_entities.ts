import { bool, int, list, optional, record, text } from '@/vesk_base/entity/record';

/** The platform's own account. */
export const OFFICIAL_ID = 0;

class DesignerRoles extends record({ type: int, typeName: text }) {}

/** The person on a profile page. */
export class DesignerHomeInfo extends record({
  braskId: int,
  evaluateCount: int,
  backgroundImg: text,
  /** Already formatted for display. */
  praiseRate: text,
  tags: optional(list(text)),
  constructItems: optional(list(text)),
  avatar: text,
  roles: optional(list(() => DesignerRoles)),
  nickName: text,
  intro: text,
  /** Likes from people in the same profession. */
  serverLikeCount: int,
  customerLikeCount: int,
  collectCount: int,
  serveCount: int,
  caseCount: int,
  /** 1 for a man. */
  gender: int,
  platformCertification: text,
}) {}

/** A service that the person on a profile page sells. */
export class ServiceInfo extends record({
  fullName: text,
  /** The id of the service's sku. */
  id: int,
  imageUrl: text,
  newProduct: bool,
  /** In fen. */
  price: int,
  sales: int,
  unitName: text,
  userId: int,
}) {}

/** A customer's review. */
export class Evaluations extends record({
  createTimeFormat: text,
  /** Stars, from 1 to 5. */
  rank: int,
  userNickName: text,
  id: int,
  content: text,
  goodsImg: text,
  goodsName: text,
  imgList: list(text),
  userId: int,
  skuId: int,
}) {
  override toJson() {
    const { imgList: _, ...json } = super.toJson();
    return json;
  }
}

export class QueryDynamicLog extends record({ dynamicLogs: list(text) }) {}

/** Whether a sku is still on sale. */
export class QueryEvaluationGoods extends record({ enabled: bool }) {}
