import { bool, int, list, one, optional, real, record, text } from '@/vesk_base/entity/record';
import { HOUSE_FIELDS } from '../houses/house_fields';
import { LINE_FIELDS, ORDER_FIELDS } from './order_fields';

export enum OrderStatus {
  /** Only for filtering. */
  all = -1,
  unpaid = 0,
  underWay = 1,
  completed = 2,
  cancelled = 3,
}

export const ORDER_STATUS_NAMES: Partial<Record<number, string>> = {
  [OrderStatus.unpaid]: '待付款',
  [OrderStatus.underWay]: '进行中',
  [OrderStatus.completed]: '已完成',
  [OrderStatus.cancelled]: '已取消',
};

/** The payment that is due. */
class OrderPayRecordVO extends record({
  amount: real,
  payParted: bool,
  deposited: bool,
  id: int,
  orderId: int,
  type: int,
  reason: text,
}) {}

/** One line of an order. */
export class OrderDetailVOS extends record({
  ...LINE_FIELDS,
  serveStatusName: text,
}) {}

class AttachFiles extends record({
  id: int,
  fileName: text,
  fileExt: text,
  fileSize: int,
  fileType: int,
  fileUrl: text,
  thumbnailUrl: text,
}) {}

class OrderAddressVO extends record({
  receiver: text,
  phone: text,
  provinceId: int,
  provinceName: text,
  cityId: int,
  cityName: text,
  areaId: int,
  areaName: text,
  address: text,
  expectArriveTime: int,
  expectArriveTimeFormat: text,
}) {}

/** The house that the order is for, as it was at the time of the order. */
class EstateVO extends record({
  ...HOUSE_FIELDS,
  id: int,
  braskId: int,
  address: text,
  liftBind: int,
  isLocked: bool,
  isDeleted: bool,
  createTime: int,
}) {}

/** An order in the list of orders. Amounts are in yuan. */
export class MyTabOrderInfo extends record({
  ...ORDER_FIELDS,
  type: int,
  updateTime: int,
  /** Milliseconds left to pay. */
  remainTime: int,
  showPaymentEntry: bool,
  payTypeName: text,
  params: text,
  totalReceivableAmount: real,
  orderPayRecordVO: one(() => OrderPayRecordVO),
  orderDetailVOS: optional(list(() => OrderDetailVOS)),
  attachFiles: optional(list(() => AttachFiles)),
  estateVO: optional(one(() => EstateVO)),
  orderAddressVO: optional(one(() => OrderAddressVO)),
}) {
  /** Lists show the product's name for an order with one line, and a row of pictures for one with more. */
  get hasOneLine() {
    return (this.orderDetailVOS?.length ?? 0) <= 1;
  }
}
