import { bool, int, list, one, optional, record, text } from '@/vesk_base/entity/record';
import { yuan } from '@/vesk_base/utils/money';

/** The `relationType` with which the server finds the products of a replay. */
export const replayRelationType = 2;

const BANNER = 1;
const BY_CONSULTATION = 5;

class Value extends record({ id: int, value: text }) {}

/** The app converts these records to those of the checkout by way of JSON, so both need the same keys. */
class DefaultProperties extends record({ id: int, name: text, value: optional(one(() => Value)) }) {}

class DefaultSpu extends record({ defaultImageUrl: text, spuName: text }) {}

/** A product that is on sale in a live or a replay, or a banner among them. Amounts are in fen. */
export class SendStoreData extends record({
  defaultProperties: optional(list(() => DefaultProperties)),
  defaultSpu: optional(one(() => DefaultSpu)),
  brandName: text,
  minimumOrderQuantity: int,
  categoryTypeId: int,
  deposit: int,
  fullName: text,
  id: int,
  imageUrl: text,
  marketPrice: int,
  /** Its place in the anchor's list. */
  number: int,
  publicRoomType: int,
  /** Without the deposit. */
  price: int,
  size: text,
  skuCode: text,
  skuEnabled: bool,
  skuName: text,
  spuEnabled: bool,
  spuId: int,
  spuName: text,
  stepLength: int,
  suppliersId: int,
  suppliersName: text,
  unit: int,
  unitName: text,
  linkId: text,
  linkImage: text,
  linkTitle: text,
  linkUrl: text,
}) {
  get isBanner() {
    return this.publicRoomType === BANNER;
  }

  get isByConsultation() {
    return this.categoryTypeId === BY_CONSULTATION;
  }

  getButtonTitle() {
    return this.isByConsultation ? '去咨询' : '去购买';
  }

  getPriceContainDeposit() {
    return this.price === null ? '' : yuan(this.price + (this.deposit ?? 0));
  }

  getDeposit() {
    return this.deposit ? yuan(this.deposit) : '';
  }

  getSuppliersName() {
    return this.suppliersName ? `供应商：${this.suppliersName}` : '';
  }

  getSort() {
    return String(this.number ?? 0);
  }
}

/** One page of a shop. */
export class SendStoreEntity extends record({
  end: int,
  list: optional(list(() => SendStoreData)),
  page: int,
  rows: int,
  start: int,
  totalPage: int,
  totalRows: int,
}) {}
