/*
 * Turns orders, whose amounts are in fen, into plain objects in yuan for the app. `forList` and
 * `inDetail` both extend the result of `shared`, which gathers the totals, the next due payment,
 * the lines, the house and the address. `bookingsOf` lists the money that has moved. Nothing here
 * changes the order, but the remaining time depends on the clock, and due payments and debts
 * follow from the order's status.
 */
import type { IncomeEntity } from '@/vesk/entity/orders/income_entity';
import { type MyTabOrderInfo, ORDER_STATUS_NAMES, OrderStatus } from '@/vesk/entity/orders/my_tab_order_info';
import type { OrderDetailEntity } from '@/vesk/entity/orders/order_detail_entity';
import type { Json } from '@/vesk_base/entity/record';

import { now } from '../clock';
import { dueOf, type Line, type Order, paidOf, priceOf, type Sum, sumOf, totalOf } from './order';

// Converts orders to the format in which the app gets them.

export const inYuan = (fen: number) => fen / 100;

export function forList(order: Order): Json<MyTabOrderInfo> {
  // Only an unpaid order has a countdown, in milliseconds; it stops at 0 and never goes negative.
  const isWaiting = order.status === OrderStatus.unpaid;
  const { orderDetailVOS: lines, ...rest } = shared(order);
  return {
    ...rest,
    // With several goods, the app shows only `name` below each picture. So this sends the product's name, which says
    // more than the variant's.
    orderDetailVOS: lines.length > 1 ? lines.map(it => ({ ...it, name: it.spuName })) : lines,
    showPaymentEntry: !!dueOf(order),
    remainTime: isWaiting ? Math.max(order.deadline - now(), 0) : 0,
  };
}

export const inDetail = (order: Order): Json<OrderDetailEntity> => ({
  ...shared(order),
  serveStartTime: order.serveStartTime,
  attachFiles: order.attachments?.map((file, index) => ({ id: order.id * 10 + index, ...file })),
});

/** The payments and then the refunds, oldest first. Price and deposit are separate entries. */
export function bookingsOf(order: Order): Json<IncomeEntity>[] {
  // Splits one payment or refund into up to two entries and drops those of 0 fen. `types` holds
  // the type for the price, then for the deposit. Payment 1001 with 5000 fen and a deposit of 2000
  // becomes entry 10010 of type 1 with "50" and entry 10011 of type 5 with "20".
  const book = (sum: Sum & { id: number; payTime?: number; reason?: string }, types: [number, number]) =>
    [sum.amount, sum.deposit].flatMap((fen, index) =>
      fen
        ? {
            id: sum.id * 10 + index,
            orderId: order.id,
            type: types[index],
            amount: String(inYuan(fen)),
            payTime: sum.payTime,
            reason: sum.reason,
            channelName: '微信支付',
          }
        : [],
    );
  return [...paidOf(order).flatMap(it => book(it, [1, 5])), ...order.refunds.flatMap(it => book(it, [3, 6]))];
}

/**
 * Undefined when nothing is due, as for a completed or cancelled order. The amount includes the
 * deposit, which `newOrder` puts on the first instalment only.
 */
export function payRecordOf(order: Order) {
  const due = dueOf(order);
  return (
    due && {
      id: due.id,
      orderId: order.id,
      amount: inYuan(totalOf(due)),
      payParted: order.payments.length > 1,
      deposited: due.deposit > 0,
      type: 1,
      reason: due.reason,
    }
  );
}

function shared(order: Order) {
  const { id, orderNo, customerId, createTime, remarks, status, lines, estate, address } = order;
  return {
    id,
    orderNo,
    customerId,
    createTime,
    remarks,
    orderName: lines[0]?.spuName,
    orderStatus: status,
    orderStatusName: ORDER_STATUS_NAMES[status],
    buyCount: lines.length,
    ...amountsOf(order),
    orderPayRecordVO: payRecordOf(order),
    orderDetailVOS: lines.map((line, index) => ({ id: id * 100 + index, orderId: id, ...lineOf(line) })),
    estateVO: estate && {
      id: estate.id,
      housingEstate: estate.housingEstate,
      address: estate.address,
      provinceName: estate.provinceName,
      cityName: estate.cityName,
      areaName: estate.areaName,
      insideArea: estate.insideArea,
    },
    addressId: address?.id,
    orderAddressVO: address && {
      receiver: address.receiver,
      phone: address.phone,
      provinceName: address.provinceName,
      cityName: address.cityName,
      areaName: address.areaName,
      address: address.address,
      expectArriveTime: order.expectArriveTime,
    },
  };
}

/**
 * `dueOf` only decides whether there is a debt at all; the debt then covers all unpaid
 * instalments, not just the next. For 10000 fen in stages of 30 and 70 percent, with the first
 * paid, the total is 100 yuan, the income 30 and the debt 70. A cancelled order owes 0.
 */
function amountsOf(order: Order) {
  const price = priceOf(order.lines);
  const paid = sumOf(paidOf(order));
  const refund = sumOf(order.refunds);
  const debt = sumOf(dueOf(order) ? order.payments.filter(it => !it.payTime) : []);
  return {
    totalAmount: inYuan(price.amount),
    actualIncomeAmount: inYuan(paid.amount),
    debtAmount: inYuan(debt.amount),
    refundAmount: inYuan(refund.amount),
    depositTotalAmount: inYuan(price.deposit),
    depositActualIncomeAmount: inYuan(paid.deposit),
    depositDebtAmount: inYuan(debt.deposit),
    depositRefundAmount: inYuan(refund.deposit),
    totalActualIncomeAmount: inYuan(totalOf(paid)),
    totalDebtAmount: inYuan(totalOf(debt)),
    totalRefundAmount: inYuan(totalOf(refund)),
  };
}

/**
 * Takes price, deposit and number out of the spread, so that no raw fen amount reaches the app. A
 * line of 3 pieces at 1250 fen gets the price 12.5 and the subtotal 37.5.
 */
function lineOf(line: Line) {
  const { price, deposit: _, number, ...names } = line;
  const { amount, deposit } = priceOf([line]);
  return {
    ...names,
    fullName: `${line.spuName} ${line.name}`.trim(),
    number: String(number),
    price: inYuan(price),
    subtotal: inYuan(amount),
    totalAmount: inYuan(amount),
    depositAmount: inYuan(deposit),
  };
}
