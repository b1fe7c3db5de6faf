import { bool, int, list, optional, record, text } from '@/vesk_base/entity/record';

/** The account of the platform itself. */
export const OFFICIAL_ID = 0;

class DesignerRoles extends record({ type: int, typeName: text }) {}

/** The owner of a home page. */
export class DesignerHomeInfo extends record({
  braskId: int,
  evaluateCount: int,
  backgroundImg: text,
  /** Ready to be shown. */
  praiseRate: text,
  tags: optional(list(text)),
  constructItems: optional(list(text)),
  avatar: text,
  roles: optional(list(() => DesignerRoles)),
  nickName: text,
  intro: text,
  /** Likes from peers. */
  serverLikeCount: int,
  customerLikeCount: int,
  collectCount: int,
  serveCount: int,
  caseCount: int,
  /** 1 for a man. */
  gender: int,
  platformCertification: text,
}) {}

/** Something that the owner of a home page sells. */
export class ServiceInfo extends record({
  fullName: text,
  /** Of its sku. */
  id: int,
  imageUrl: text,
  newProduct: bool,
  /** In fen. */
  price: int,
  sales: int,
  unitName: text,
  userId: int,
}) {}

/** What one customer has said. */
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

/** Whether a sku can still be bought. */
export class QueryEvaluationGoods extends record({ enabled: bool }) {}
