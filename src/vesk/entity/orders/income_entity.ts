import { anyText, bool, int, record, text } from '@/vesk_base/entity/record';
import { DateFormat, DateUtil } from '@/vesk_base/utils/date_util';

/** A payment or refund of an order. */
export class IncomeEntity extends record({
  channelId: int,
  payTime: int,
  id: int,
  typeName: text,
  payType: int,
  channelName: text,
  creatorId: int,
  payStatus: int,
  locked: bool,
  remarks: text,
  updatorId: int,
  preOrderNo: text,
  /** In yuan. */
  amount: anyText,
  type: int,
  payTimeFormat: text,
  payNo: text,
  payTypeName: text,
  orderId: int,
  updateTime: anyText,
  reason: text,
}) {
  getTime() {
    return this.payTime ? DateUtil.getDateStrByMs(this.payTime, { format: DateFormat.YEAR_MONTH_DAY }) : '';
  }

  /** Also empty if the amount is not a number. */
  getAmount() {
    const amount = this.amount ? Number(this.amount) : NaN;
    return Number.isFinite(amount) ? amount.toFixed(2) : '';
  }
}
