import { bool, int, one, real, record, text } from '@/vesk_base/entity/record';
import { yuanAsSent } from '@/vesk_base/utils/money';

/** The data that WeChat needs to start a payment. */
export class WechatPayApp extends record({
  package: text,
  appid: text,
  sign: text,
  partnerid: text,
  prepayid: text,
  noncestr: text,
  timestamp: text,
}) {}

/** An order with an open payment. */
export class CreateOrderEntity extends record({
  id: int,
  payRecordId: int,
  wechatPayApp: one(() => WechatPayApp),
}) {
  override toJson() {
    const { id, payRecordId } = this;
    return { id, payRecordId };
  }
}

/** A payment whose result the user has not been shown yet. */
export class WaitingPaymentEntity extends record({
  userId: int,
  orderId: int,
  payRecordId: int,
  /** The same codes as in `CreateOrderEvent`. */
  categoryTypeId: int,
  /** The time at which WeChat reported the payment as successful, if it did. */
  takenAt: int,
}) {}

/** The state of a payment. */
export class QueryAppOrderEntity extends record({
  /** In yuan. */
  amount: real,
  channelId: int,
  createTime: int,
  creatorId: int,
  id: int,
  locked: bool,
  orderId: int,
  payNo: text,
  /** 0 until the user has paid. */
  payStatus: int,
  payType: int,
  preOrderNo: text,
  reason: text,
  remarks: text,
  type: int,
  updatorId: int,
  /** The order is completely paid. */
  completed: bool,
}) {
  /** False if the status is missing. */
  get isPaid() {
    return !!this.payStatus;
  }

  get getAmount() {
    return this.amount === null ? '0' : yuanAsSent(this.amount);
  }
}

/** The open payment of a quotation sheet. */
export class OrderPayRecordVO extends record({
  amount: real,
  payParted: bool,
  deposited: bool,
  id: int,
  orderId: int,
  type: int,
}) {}

/** A quotation that the user wants to pay from a web page. */
export class QuotationSheetEntity extends record({
  productId: int,
  totalAmount: int,
  receivableAmount: int,
  actualIncomeAmount: int,
  orderPayRecordVO: one(() => OrderPayRecordVO),
  params: text,
  estateId: int,
}) {
  get getActualIncomeAmount() {
    return this.actualIncomeAmount ? String(this.actualIncomeAmount) : '';
  }
}
