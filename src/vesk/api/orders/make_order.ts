import type { HttpData } from '@/wexa_http/http_data';

import { type MyTabOrderInfo, OrderStatus } from '../../entity/orders/my_tab_order_info';
import type { CreateOrderEntity } from '../../entity/orders/order_payment_entities';
import type { CreateOrderEvent } from '../../event/orders/order_events';
import { CreateOrderApi, type CreateOrderParams, MyTabOrderListInfoApi } from './order_apis';

/** How many of the latest unpaid orders are searched for one whose reply got lost. */
const LATEST = 10;

/** The last request whose reply got lost, as JSON. */
let unanswered: string | null = null;

/** Ids of orders whose reply arrived. The search for a lost order skips them, since their values may be the same. */
const answered = new Set<number | null>();

/**
 * Creates an order and opens its payment. If the reply of the last attempt got lost, the order may exist already: a
 * retry with the same values then looks for it and pays it, instead of creating a duplicate.
 */
export async function makeOrder(
  event: CreateOrderEvent,
): Promise<Pick<HttpData<CreateOrderEntity>, 'success' | 'result' | 'message'>> {
  let params = CreateOrderApi.paramForEvent(event);
  const request = JSON.stringify(params);
  if (params.orderDetails && request === unanswered) {
    const latest = { lastId: 0, rows: LATEST, orderStatus: OrderStatus.unpaid };
    const { success, result, message } = await new MyTabOrderListInfoApi().start(latest);
    if (!success) return { success, result: null, message };
    const record = result?.find(it => !answered.has(it.id) && fulfils(it, params))?.orderPayRecordVO;
    if (record) params = CreateOrderApi.paramForRecord(record.toJson());
  }
  const reply = await new CreateOrderApi().start(params);
  unanswered = reply.success || reply.isRefusedForGood ? null : request;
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

/** Counts a missing `id` as equal: lists may omit the house or the address of an order. */
const isSame = (id: number | null | undefined, wanted: string | number | null | undefined) =>
  !id || id === Number(wanted);
