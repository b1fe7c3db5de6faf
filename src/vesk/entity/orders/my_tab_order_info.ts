import { bool, int, list, one, optional, real, record, text } from '@/vesk_base/entity/record';

export enum OrderStatus {
  /** Only as a filter. */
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
  id: int,
  type: int,
  productId: int,
  orderId: int,
  orderNo: text,
  name: text,
  fullName: text,
  spuName: text,
  imageUrl: text,
  number: text,
  unit: text,
  price: real,
  subtotal: real,
  totalAmount: real,
  depositAmount: real,
  suppliersId: int,
  suppliersName: text,
  serveStatus: int,
  serveStatusName: text,
  snapshot: text,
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

/** The house that an order is for, as it was then. */
class EstateVO extends record({
  id: int,
  braskId: int,
  companyId: int,
  provinceId: int,
  cityId: int,
  areaId: int,
  provinceName: text,
  cityName: text,
  areaName: text,
  area: text,
  address: text,
  housingEstate: text,
  housingEstateId: int,
  houseType: int,
  houseStructure: int,
  houseStructureName: text,
  decorationSituation: int,
  decorationSituationName: text,
  roomNum: int,
  hallNum: int,
  kitchenNum: int,
  bathroomNum: int,
  buildingArea: real,
  insideArea: real,
  liftBind: int,
  isLocked: bool,
  isDeleted: bool,
  createTime: int,
}) {}

/** An order as the list has it. Amounts are in yuan. */
export class MyTabOrderInfo extends record({
  id: int,
  orderNo: text,
  orderName: text,
  orderStatus: int,
  orderStatusName: text,
  type: int,
  sourceId: int,
  channelId: int,
  clientType: int,
  companyId: int,
  customerId: int,
  creatorId: int,
  updatorId: int,
  createTime: int,
  updateTime: int,
  createTimeFormat: text,
  addressId: int,
  buyCount: int,
  /** Milliseconds left to pay. */
  remainTime: int,
  showPaymentEntry: bool,
  showArrears: bool,
  readed: bool,
  payTypeName: text,
  remarks: text,
  params: text,
  totalAmount: real,
  receivableAmount: real,
  totalReceivableAmount: real,
  totalActualIncomeAmount: real,
  debtAmount: real,
  totalDebtAmount: real,
  refundAmount: real,
  totalRefundAmount: real,
  discountAmount: real,
  freightAmount: real,
  depositTotalAmount: real,
  depositReceivableAmount: real,
  depositActualIncomeAmount: real,
  depositBalanceAmount: real,
  depositDebtAmount: real,
  depositRefundAmount: real,
  actualIncomeAmount: real,
  orderPayRecordVO: one(() => OrderPayRecordVO),
  orderDetailVOS: optional(list(() => OrderDetailVOS)),
  attachFiles: optional(list(() => AttachFiles)),
  estateVO: optional(one(() => EstateVO)),
  orderAddressVO: optional(one(() => OrderAddressVO)),
}) {
  /** Lists then show its goods by name, and otherwise as a strip of pictures. */
  get hasOneLine() {
    return (this.orderDetailVOS?.length ?? 0) <= 1;
  }
}
