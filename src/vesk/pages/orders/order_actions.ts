import { ask } from '@/vesk_base/api/ask';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { ChatOrderEntity, GoodsInfoList } from '@/vesk_im/entity/chat/chat_order_entity';

import { ShareOrderCardApi } from '../../api/orders/share_order_card_api';
import type { OrderDetailEntity } from '../../entity/orders/order_detail_entity';
import { CreateOrderEvent, type OrderOrigin } from '../../event/orders/order_events';
import { BEING_CONFIRMED, Payment } from '../../view_model/payment';

/** The chat to which an order is sent. */
export interface SendOrderListPageArg {
  chatGroupId: number | null;
  /** The other user of a private chat; null for a group. */
  userId: number | null;
}

/** Starts the payment that is due for an order; the root page listens to the event and carries it out. */
export function payOpenRecord(origin: OrderOrigin, record: { toJson(): Record<string, unknown> }) {
  VeskApplication.eventBus.fire(
    new CreateOrderEvent({
      categoryTypeId: origin,
      payType: '1',
      orderPayRecordDTO: record.toJson(),
      customerAddressId: 0,
      actualIncomeAmount: '',
      estateId: '',
      remarks: '',
      params: '',
    }),
  );
}

/** False, with a toast, if WeChat has already taken the money and the server has yet to confirm the payment. */
export function mayCancel(order: Parameters<typeof Payment.isTaken>[0]) {
  const isTaken = Payment.isTaken(order);
  if (isTaken) ToastUtil.show(BEING_CONFIRMED);
  return !isTaken;
}

/** Sends orders to a chat as cards. Returns false if that fails, and tells the user. */
export async function sendShareOrderCard(orderIdList: number[], chat: SendOrderListPageArg) {
  const { success } = await ask(new ShareOrderCardApi(), { orderIdList, ...chat });
  if (success) ToastUtil.showPositiveToast('发送成功');
  return success;
}

/** Converts an order to the card that the customer service's chat offers to send. */
export function floatDataOf(order: OrderDetailEntity) {
  const lines = order.orderDetailVOS;
  const card = Object.assign(new ChatOrderEntity(), {
    orderId: order.id,
    orderNo: order.orderNo,
    orderStatus: order.orderStatus,
    orderStatusName: order.orderStatusName,
    goodsNum: lines?.length ?? 0,
    goodsAmount: order.totalAmount,
    depositAmount: order.depositTotalAmount,
    goodsInfoList:
      lines?.map(it => GoodsInfoList.fromJson({ img: it.imageUrl, spuName: it.spuName, skuName: it.name })) ??
      null,
  } satisfies Partial<ChatOrderEntity>);
  return { type: 'order', data: card.toJson() };
}
