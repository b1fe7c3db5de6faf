/*
 * Models one order as its own page displays it and turns raw amounts and times into ready texts.
 * The getters of the order and its address go through three small helpers, which decide how null
 * and zero look, so a change in a helper reaches every getter that uses it. Nothing is cached: a
 * getter reads the field anew on each call.
 */
import { anyText, bool, int, list, one, optional, real, record, text } from '@/vesk_base/entity/record';
import { DateUtil } from '@/vesk_base/utils/date_util';
import { HOUSE_FIELDS } from '../houses/house_fields';
import { LINE_FIELDS, ORDER_FIELDS } from './order_fields';

import { OrderPayRecordVO } from './order_payment_entities';

/**
 * Keeps zero visible: 0 gives "0.00" and 12.5 gives "12.50", while null gives an empty text.
 */
const amountText = (yuan: number | null) => yuan?.toFixed(2) ?? '';
/**
 * Turns 0 into null first, so that a zero amount gives an empty text instead of "0.00".
 */
const unlessZero = (yuan: number | null) => amountText(yuan || null);
/**
 * A time of 0 counts as not set, just like null.
 */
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
  /** The address in one line. A municipality such as Beijing, which is both city and province, is named once. */
  getOrderAddress() {
    const { provinceName, cityName, areaName, address } = this;
    // Without province, city and area the result is a dash, even if `address` is filled in.
    if (!provinceName && !cityName && !areaName) return '-';
    // The province is dropped if the city's name contains it: 北京市 with 北京市 keeps one, 广东省 with 深圳市
    // keeps both. A null province becomes '', which any city name includes; without a city the
    // province stays.
    const province = cityName?.includes(provinceName ?? '') ? '' : provinceName;
    // `join` writes null parts as nothing, so missing levels leave no gap.
    return [province, cityName, areaName, address].join('');
  }

  getExpectArriveTime() {
    return timeText(this.expectArriveTime);
  }
}

class EstateVO extends record({
  ...HOUSE_FIELDS,
  isDeleted: bool,
  id: int,
  createTime: anyText,
  liftBind: int,
  address: text,
  braskId: int,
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
  ...LINE_FIELDS,
  expressNo: text,
  discountAmount: real,
  quotationId: int,
  saleProperties: text,
  receivableAmount: real,
  fileUrl: text,
  addressId: int,
}) {
  getPrice() {
    return amountText(this.price);
  }
}

class OrderDetailShowVOS extends record({ expressNo: text }) {}

/** An order on its own page. Amounts are in yuan; their texts are empty if there is no amount. */
export class OrderDetailEntity extends record({
  ...ORDER_FIELDS,
  serveStartTime: text,
  payType: int,
  estateVO: optional(one(() => EstateVO)),
  attachFiles: optional(list(() => AttachFiles)),
  orderDetailShowVOS: optional(list(() => OrderDetailShowVOS)),
  updateTime: anyText,
  bizType: int,
  orderAddressVO: optional(one(() => OrderAddressVO)),
  orderDetailVOS: optional(list(() => OrderDetailVOS)),
  /** The next payment that is due. */
  orderPayRecordVO: optional(one(() => OrderPayRecordVO)),
}) {
  getCreateTime() {
    return timeText(this.createTime);
  }

  /**
   * Unlike the paid, owed and refunded amounts, a total of 0 is shown, as "0.00".
   */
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

  /**
   * Gives "0.00", not an empty text, if no payment is due or its amount is null.
   */
  getNeedPayMoney() {
    return amountText(this.orderPayRecordVO?.amount ?? 0);
  }
}
