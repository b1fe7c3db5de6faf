import { OrderStatus } from '@/vesk/entity/orders/my_tab_order_info';

import { now } from '../clock';
import type { Estate } from '../seed/houses/estates';
import type { DeliveryAddress } from '../seed/shop/delivery_addresses';

// Orders and their payments. All amounts are in fen; `order_views.ts` converts them to yuan for the app.

const TIME_TO_PAY = 24 * 3_600_000;

export interface Line {
  /** The id of the product's variant. */
  productId: number;
  /** The product's category: 1 to 4 materials, 5 made to measure, 7 a worker, 9 a camera, the others services. */
  type: number;
  spuName: string;
  /** The name of the variant. */
  name: string;
  imageUrl: string;
  unit: string;
  number: number;
  /** Price and deposit are per piece. */
  price: number;
  deposit?: number;
  /** Progress of the delivery or the service; undefined before the first payment. */
  serveStatus?: number;
  quotationId?: number;
}

/** The price of goods, and the refundable deposit for them. */
export interface Sum {
  amount: number;
  deposit: number;
}

export interface Payment extends Sum {
  id: number;
  /** The name of the stage for which the buyer pays. */
  reason?: string;
  payTime?: number;
  /** WeChat's id of the payment; undefined until the buyer has been sent to WeChat. */
  prepayId?: string;
}

interface Refund extends Sum {
  id: number;
  reason: string;
  payTime: number;
}

export interface Purchase {
  customerId: number;
  lines: Line[];
  estate?: Estate;
  address?: DeliveryAddress;
  remarks?: string;
  /** Names the page or campaign that the buyer came from. */
  params?: string;
  /** The instalments; if omitted, the whole price is due at once. The deposit is due with the first instalment. */
  stages?: { reason: string; percent: number }[];
}

export interface Order extends Omit<Purchase, 'stages'> {
  id: number;
  orderNo: string;
  status: OrderStatus;
  createTime: number;
  /** The order is cancelled at this time if the buyer has not paid anything yet. */
  deadline: number;
  /** In the order in which they fall due. */
  payments: Payment[];
  refunds: Refund[];
  expectArriveTime?: number;
  serveStartTime?: string;
  attachments?: { fileName: string; fileUrl: string }[];
}

export const sumOf = (sums: Sum[]): Sum => ({
  amount: sums.reduce((total, it) => total + it.amount, 0),
  deposit: sums.reduce((total, it) => total + it.deposit, 0),
});

export const priceOf = (lines: Line[]) =>
  sumOf(
    lines.map(({ price, deposit = 0, number }) => ({
      amount: Math.round(price * number),
      deposit: Math.round(deposit * number),
    })),
  );

export const totalOf = ({ amount, deposit }: Sum) => amount + deposit;

export const paidOf = ({ payments }: Order) => payments.filter(it => it.payTime);

/** The next payment that the buyer has to make. */
export const dueOf = ({ status, payments }: Order) =>
  status === OrderStatus.unpaid || status === OrderStatus.underWay
    ? payments.find(it => !it.payTime)
    : undefined;

export const canCancel = (order: Order) => order.status === OrderStatus.unpaid && !paidOf(order).length;

/** Creates an unpaid order. It copies the house and the address, because the user may change them later. */
export function newOrder(id: number, { stages, ...purchase }: Purchase, createTime = now()): Order {
  const price = priceOf(purchase.lines);
  const shares: { reason?: string; percent: number }[] = stages ?? [{ percent: 100 }];
  // The last instalment is the remainder, so that the sum is exact although the others are rounded.
  let rest = price.amount;
  const payments = shares.map(({ reason, percent }, index) => {
    const amount = index === shares.length - 1 ? rest : Math.round((price.amount * percent) / 100);
    rest -= amount;
    return { id: id + 1000 + index * 1_000_000, amount, deposit: index ? 0 : price.deposit, reason };
  });
  return {
    ...structuredClone(purchase),
    id,
    orderNo: `TR2026${String(id).padStart(7, '0')}`,
    status: OrderStatus.unpaid,
    createTime,
    deadline: createTime + TIME_TO_PAY,
    payments,
    refunds: [],
  };
}

const [NOT_STARTED, TO_BE_SENT] = [0, 8];
const isDelivered = ({ type }: Line) => type <= 4 || type === 9;

export function settle(order: Order, payment: Payment, time = now()) {
  payment.payTime = time;
  order.status = OrderStatus.underWay;
  for (const line of order.lines) line.serveStatus ??= isDelivered(line) ? TO_BE_SENT : NOT_STARTED;
}

/** Completes or cancels an order and its lines. `serveStatus` has the same numbers for these states as `status`. */
export function end(order: Order, status: OrderStatus.completed | OrderStatus.cancelled) {
  order.status = status;
  for (const line of order.lines) line.serveStatus = status;
}
