import { anyText, bool, int, list, one, optional, real, record, text } from '@/vesk_base/entity/record';
import { DateUtil } from '@/vesk_base/utils/date_util';

import { OrderPayRecordVO } from './order_payment_entities';

const amountText = (yuan: number | null) => yuan?.toFixed(2) ?? '';
const unlessZero = (yuan: number | null) => amountText(yuan || null);
const timeText = (time: number | null) => (time ? DateUtil.getDateStrByMs(time) : '');

export class OrderAddressVO extends record({
  address: text,
  areaName: text,
  cityName: text,
  provinceName: text,
  expectArriveTime: int,
  provinceId: int,
  cityId: int,
  areaId: int,
  receiver: text,
  id: int,
  braskId: int,
  phone: text,
}) {
  /** In one line. A city that is its own province is named once. */
  getOrderAddress() {
    const { provinceName, cityName, areaName, address } = this;
    if (!provinceName && !cityName && !areaName) return '-';
    const province = cityName?.includes(provinceName ?? '') ? '' : provinceName;
    return [province, cityName, areaName, address].join('');
  }

  getExpectArriveTime() {
    return timeText(this.expectArriveTime);
  }
}

class EstateVO extends record({
  housingEstateId: int,
  isDeleted: bool,
  bathroomNum: int,
  buildingArea: real,
  companyId: int,
  roomNum: int,
  areaName: text,
  decorationSituationName: text,
  cityId: int,
  insideArea: real,
  hallNum: int,
  areaId: int,
  id: int,
  houseStructureName: text,
  createTime: anyText,
  cityName: text,
  decorationSituation: int,
  area: text,
  provinceName: text,
  liftBind: int,
  provinceId: int,
  address: text,
  houseType: int,
  housingEstate: text,
  houseStructure: int,
  braskId: int,
  kitchenNum: int,
  isLocked: bool,
}) {}

export class AttachFiles extends record({
  fileExt: text,
  fileName: text,
  fileSize: anyText,
  fileType: int,
  fileUrl: text,
  id: int,
  thumbnailUrl: text,
}) {}

/** One line of an order. */
export class OrderDetailVOS extends record({
  productId: int,
  expressNo: text,
  orderNo: text,
  unit: text,
  price: real,
  suppliersId: int,
  discountAmount: real,
  quotationId: int,
  fullName: text,
  /** The product; `name` is its variant. */
  spuName: text,
  name: text,
  saleProperties: text,
  type: int,
  depositAmount: real,
  subtotal: real,
  receivableAmount: real,
  id: int,
  orderId: int,
  fileUrl: text,
  number: text,
  addressId: int,
  imageUrl: text,
  serveStatus: int,
  totalAmount: real,
  suppliersName: text,
  snapshot: text,
}) {
  getPrice() {
    return amountText(this.price);
  }
}

class OrderDetailShowVOS extends record({ expressNo: text }) {}

/** An order as its own page has it. Amounts are in yuan; their texts are empty where there is nothing to tell. */
export class OrderDetailEntity extends record({
  debtAmount: real,
  showArrears: bool,
  createTime: int,
  serveStartTime: text,
  payType: int,
  totalRefundAmount: real,
  buyCount: int,
  depositReceivableAmount: real,
  createTimeFormat: text,
  updatorId: int,
  totalDebtAmount: real,
  remarks: text,
  depositBalanceAmount: real,
  estateVO: optional(one(() => EstateVO)),
  customerId: int,
  id: int,
  companyId: int,
  attachFiles: optional(list(() => AttachFiles)),
  discountAmount: real,
  actualIncomeAmount: real,
  readed: bool,
  orderName: text,
  refundAmount: real,
  depositActualIncomeAmount: real,
  /** Of the goods, without the deposit. */
  totalAmount: real,
  orderNo: text,
  orderDetailShowVOS: optional(list(() => OrderDetailShowVOS)),
  channelId: int,
  addressId: int,
  orderStatusName: text,
  freightAmount: real,
  updateTime: anyText,
  sourceId: int,
  clientType: int,
  orderStatus: int,
  totalActualIncomeAmount: real,
  depositRefundAmount: real,
  receivableAmount: real,
  depositTotalAmount: real,
  depositDebtAmount: real,
  bizType: int,
  creatorId: int,
  orderAddressVO: optional(one(() => OrderAddressVO)),
  orderDetailVOS: optional(list(() => OrderDetailVOS)),
  /** What has to be paid next. */
  orderPayRecordVO: optional(one(() => OrderPayRecordVO)),
}) {
  getCreateTime() {
    return timeText(this.createTime);
  }

  getTotalAmount() {
    return amountText(this.totalAmount);
  }

  getActualIncomeAmount() {
    return unlessZero(this.actualIncomeAmount);
  }

  getDebtAmount() {
    return unlessZero(this.debtAmount);
  }

  getRefundAmount() {
    return unlessZero(this.refundAmount);
  }

  getDepositTotalAmount() {
    return unlessZero(this.depositTotalAmount);
  }

  getDepositActualIncomeAmount() {
    return unlessZero(this.depositActualIncomeAmount);
  }

  getDepositDebtAmount() {
    return unlessZero(this.depositDebtAmount);
  }

  getDepositRefundAmount() {
    return unlessZero(this.depositRefundAmount);
  }

  getNeedPayMoney() {
    return amountText(this.orderPayRecordVO?.amount ?? 0);
  }
}
