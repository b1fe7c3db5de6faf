import { int, real, record, text } from '@/vesk_base/entity/record';
import { yuanAsSent } from '@/vesk_base/utils/money';

import type { GrabType } from '../config/vesk_im_config';
import { Labels } from './chat/custom_message_entities';

export enum GrabStatus {
  open = 0,
  cancelled = 1,
  /** By this user or by another. */
  grabbed = 2,
}

/** A service that the staff can take, first come, first served. */
export class GrabOrderReqEntity extends record({
  butler: text,
  createTime: int,
  customerInfo: text,
  estateInfo: text,
  /** The id with which an order is grabbed. */
  id: int,
  orderAmount: real,
  productInfo: text,
  remarks: text,
  serveRecordId: int,
  status: int,
  statusName: text,
  grabUserId: int,
  answerId: int,
  questionnaireRecordId: int,
  orderId: int,
}) {
  // Set by the list of orders. They are not part of the server's data.
  grabType: GrabType | null = null;
  title: string | null = null;
  subTitle: string | null = null;
  labels: Labels[] | null = null;

  get getOrderAmount() {
    return this.orderAmount === null ? '' : `￥${yuanAsSent(this.orderAmount)}`;
  }

  /** The lines of the order's card. */
  toLabels(amount: string | null = this.getOrderAmount) {
    return Object.entries({
      商品信息: this.productInfo,
      订单金额: amount,
      客户信息: this.customerInfo,
      房屋信息: this.estateInfo,
      专属客服: this.butler,
      客服备注: this.remarks,
    }).map(([label, value]) => Labels.fromJson({ label, value }));
  }
}
