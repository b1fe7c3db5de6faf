import { LogUtil } from '@/platform/log_util';
import { bool, type Field, int, list, one, optional, record, text } from '@/vesk_base/entity/record';

import { imContext } from '../../im_context';
import { intAsText, realAsText } from '../number_as_text';

const object: Field<Record<string, unknown>> = {
  read(value) {
    if (typeof value !== 'object' || Array.isArray(value))
      throw new TypeError(`${JSON.stringify(value)} is no object`);
    return value as Record<string, unknown>;
  },
  write: value => value,
};

enum UserType {
  both,
  customer,
  staff,
}

/** A button of a card. */
export class TemplateAction extends record({
  title: text,
  /** "h5" opens a web page, "native" a page of the app; "custom" is left to the page that shows the card. */
  type: text,
  userType: int,
  targetRouter: text,
  targetUrl: text,
  /** True: `targetUrl` is relative to `newH5Url`. False: it is relative to `h5Url`. */
  isNewH5Url: bool,
  params: object,
}) {
  /** Whether the button is for the users of this app. False for a button without a `userType`. */
  get isAvailable() {
    const own = imContext.isUserApp ? UserType.customer : UserType.staff;
    return this.userType === UserType.both || this.userType === own;
  }
}

/** What a tap on the card does, outside of its buttons. */
class TemplateCardAction extends record({
  type: text,
  userType: int,
  targetRouter: text,
  targetUrl: text,
  params: object,
}) {}

export class TemplateLabel extends record({ label: text, value: text }) {}

const labels = optional(list(() => TemplateLabel));
const actions = optional(list(() => TemplateAction));
const action = optional(one(() => TemplateAction));

export class CusMsgTemplateSideCardEntity extends record({
  title: text,
  iconUrl: text,
  /** True: `iconUrl` is the name of an image that is packaged with the message module. False: it is a URL. */
  isLocalIcon: bool,
  /** Images that are shown together in place of `iconUrl`. */
  cusIconParams: optional(list(text)),
  description: text,
  labels,
  cardAction: optional(one(() => TemplateCardAction)),
  actions,
}) {}

export class CusMsgTemplateSystemCardEntity extends record({
  title: text,
  subTitle: text,
  labels,
  actions,
}) {}

export class CusMsgTemplateProductEntity extends record({
  title: text,
  imageUrl: text,
  /** In fen, like the deposit. */
  price: text,
  spuName: text,
  skuName: text,
  deposit: text,
  skuId: text,
  action,
}) {
  override toJson() {
    const { action: _, ...json } = super.toJson();
    return json;
  }
}

class GoodsInfoList extends record({ imag: text, spuName: text, skuName: text }) {}

const ORDER_FIELDS = {
  title: text,
  goodsNum: intAsText,
  /** In yuan, like the deposit. */
  goodsAmount: realAsText,
  depositAmount: realAsText,
  orderStatus: intAsText,
  orderStatusName: text,
  goodsInfoList: optional(list(() => GoodsInfoList)),
  action,
};

export class CusMsgTemplateOrderEntity extends record(ORDER_FIELDS) {
  /**
   * Reads up to the first field with a wrong type, and leaves the rest of the card empty. A missing number counts as 0.
   */
  static override fromJson<T>(this: new () => T, json: unknown): T {
    const order = new this();
    try {
      for (const [name, field] of Object.entries<Field<unknown>>(ORDER_FIELDS)) {
        const isNumber = field === intAsText || field === realAsText;
        const value = (json as Record<string, unknown>)[name] ?? (isNumber ? '' : null);
        if (value !== null) Object.assign(order as object, { [name]: field.read(value) });
      }
    } catch (error) {
      LogUtil.v(String(error), { tag: 'VeskIM' });
    }
    return order;
  }
}

export class CusMsgTemplateEvaluateEntity extends record({
  avatar: text,
  role: text,
  nickName: text,
  /** From 1 to 5 stars. */
  rank: intAsText,
  time: text,
  action,
}) {}
