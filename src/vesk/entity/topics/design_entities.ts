import { bool, int, list, optional, record, text } from '@/vesk_base/entity/record';
import { yuan } from '@/vesk_base/utils/money';

import { DesignInfo } from '../home/design_info';

const page = { page: int, rows: int, start: int, totalPage: int, totalRows: int };

/** A design topic, or one of its cases. */
export class DesignAndCaseEntity extends record({
  designTopicId: int,
  detail: text,
  id: int,
  name: text,
  panoThumbnail: text,
  panoUrl: text,
  remark: text,
  thumbnailList: list(text),
  video: text,
  reason: text,
}) {
  isShowVideoIcon() {
    return !!this.video;
  }

  isShowPanoIcon() {
    return !!this.panoUrl;
  }

  getImageUrl() {
    return this.thumbnailList?.[0] ?? '-';
  }
}

export class DesignAndCaseData extends record({
  end: int,
  list: optional(list(() => DesignAndCaseEntity)),
  ...page,
}) {}

/** A page of custom-made products. */
export class DesignEntity extends record({ end: int, list: optional(list(() => DesignInfo)), ...page }) {}

/** A design topic with the content of its page. */
export class SpecialDetailEntity extends record({
  /** The user id of the contact for the page's chat. */
  servicerId: int,
  servicerName: text,
  id: int,
  reason: text,
  name: text,
  panoUrl: text,
  panoThumbnail: text,
  remark: text,
  skuId: int,
  thumbnailList: list(text),
  video: text,
}) {
  containVideo() {
    return !!this.video;
  }

  containPanoUrl() {
    return !!this.panoUrl;
  }

  override toJson() {
    const { servicerName: _, ...json } = super.toJson();
    return json;
  }
}

/** A product that a topic recommends. */
export class SpecialStoreEntity extends record({
  id: int,
  imageUrl: text,
  name: text,
  newProduct: bool,
  /** In fen. */
  price: int,
  propValues: text,
  unitId: int,
  unitName: text,
  sales: int,
}) {
  getPrice() {
    return yuan(this.price);
  }

  getSales() {
    return String(this.sales ?? 0);
  }

  override toJson() {
    const { newProduct: _, ...json } = super.toJson();
    return json;
  }
}

export class SpecialStoreData extends record({
  end: int,
  list: optional(list(() => SpecialStoreEntity)),
  ...page,
}) {}
