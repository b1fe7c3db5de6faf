import type { HttpData } from '@/wexa_http/http_data';

import { type MyTabOrderInfo, OrderStatus } from '../../entity/orders/my_tab_order_info';
import type { CreateOrderEntity } from '../../entity/orders/order_payment_entities';
import type { CreateOrderEvent } from '../../event/orders/order_events';
import { CreateOrderApi, type CreateOrderParams, MyTabOrderListInfoApi } from './order_apis';

/** An order that was made a moment ago is among so many of the latest unpaid ones. */
const LATEST = 10;

/** What was asked for when the last answer got lost. */
let unanswered: string | null = null;

/** The orders whose making was answered. An older one may look just like the lost one, and be another quotation's. */
const answered = new Set<number | null>();

/**
 * Has the order made that is not there yet, and its payment opened. A lost answer does not tell whether there is an
 * order by now: who then asks for the same again pays that one, and gets no second.
 */
export async function makeOrder(
  event: CreateOrderEvent,
): Promise<Pick<HttpData<CreateOrderEntity>, 'success' | 'result' | 'message'>> {
  let params = CreateOrderApi.paramForEvent(event);
  const wish = JSON.stringify(params);
  if (params.orderDetails && wish === unanswered) {
    const latest = { lastId: 0, rows: LATEST, orderStatus: OrderStatus.unpaid };
    const { success, result, message } = await new MyTabOrderListInfoApi().start(latest);
    if (!success) return { success, result: null, message };
    const record = result?.find(it => !answered.has(it.id) && fulfils(it, params))?.orderPayRecordVO;
    if (record) params = CreateOrderApi.paramForRecord(record.toJson());
  }
  const reply = await new CreateOrderApi().start(params);
  unanswered = reply.success || reply.isRefusedForGood ? null : wish;
  if (reply.result) answered.add(reply.result.id);
  return reply;
}

function fulfils(order: MyTabOrderInfo, { orderDetails, estateId, customerAddressId }: CreateOrderParams) {
  const [line, ...others] = order.orderDetailVOS ?? [];
  const [wanted] = orderDetails ?? [];
  return (
    !others.length &&
    String(line?.productId) === wanted?.productId &&
    Number(line?.number) === Number(wanted.number) &&
    isSame(order.estateVO?.id, estateId) &&
    isSame(order.addressId, customerAddressId)
  );
}

/** Lists may leave out for which house or address an order is. */
const isSame = (id: number | null | undefined, wanted: string | number | null | undefined) =>
  !id || id === Number(wanted);
