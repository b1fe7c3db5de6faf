import { bool, int, one, real, record, text } from '@/vesk_base/entity/record';
import { yuanAsSent } from '@/vesk_base/utils/money';

/** What WeChat needs to ask the user for the money. */
export class WechatPayApp extends record({
  package: text,
  appid: text,
  sign: text,
  partnerid: text,
  prepayid: text,
  noncestr: text,
  timestamp: text,
}) {}

/** An order that waits for its payment. */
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

/** A payment whose user has yet to hear what became of it. */
export class WaitingPaymentEntity extends record({
  userId: int,
  orderId: int,
  payRecordId: int,
  /** As in `CreateOrderEvent`. */
  categoryTypeId: int,
  /** When WeChat has taken the money, if it has said so. */
  takenAt: int,
}) {}

/** How far a payment is. */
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
  /** 0 until it is paid. */
  payStatus: int,
  payType: int,
  preOrderNo: text,
  reason: text,
  remarks: text,
  type: int,
  updatorId: int,
  /** Nothing more is to be paid for the order. */
  completed: bool,
}) {
  /** No answer is not the answer yes. */
  get isPaid() {
    return !!this.payStatus;
  }

  get getAmount() {
    return this.amount === null ? '0' : yuanAsSent(this.amount);
  }
}

/** The payment that a quotation sheet has open. */
export class OrderPayRecordVO extends record({
  amount: real,
  payParted: bool,
  deposited: bool,
  id: int,
  orderId: int,
  type: int,
}) {}

/** A quotation that a web page asks to have paid. */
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
