/*
 * Keeps one order book for each store, and announces payments and cancellations once the order
 * itself has been changed. Callers get the book from `OrderBook.of`, look orders up through `all`,
 * which expires overdue ones on the way, and hand the found object back to `pay` or `cancel`,
 * which change it in place.
 */
import { Emitter } from '@/platform/emitter';
import { OrderStatus } from '@/vesk/entity/orders/my_tab_order_info';

import { fail } from '../call';
import { now } from '../clock';
import { orderSeed } from '../seed/shop/orders';
import type { Store } from '../store';
import type { World } from '../world';
import { canCancel, end, newOrder, type Order, type Payment, type Purchase, settle } from './order';

const books = new WeakMap<Store, OrderBook>();

/** The orders of all users. Each access first cancels the unpaid ones whose deadline has passed. */
export class OrderBook {
  /** Fires after each payment. */
  readonly paid = new Emitter<Order>();
  readonly cancelled = new Emitter<{ order: Order; hasRunOut: boolean }>();
  private readonly orders: Order[];

  private constructor(store: Store) {
    this.orders = store.open('order_book', orderSeed);
  }

  /**
   * Callers with the same store have to share one book, because a listener on the emitters of a
   * second one would miss the events of the first.
   */
  static of({ store }: Pick<World, 'store'>) {
    if (!books.has(store)) books.set(store, new OrderBook(store));
    return books.get(store)!;
  }

  get all() {
    // `canCancel` guards the call, since `cancel` would otherwise refuse with 400 and make a mere
    // read fail.
    for (const order of this.orders)
      if (order.deadline <= now() && canCancel(order)) this.cancel(order, { hasRunOut: true });
    return this.orders;
  }

  /** Newest first. */
  ordersOf(customerId: number) {
    return this.all
      .filter(it => it.customerId === customerId)
      .sort((a, b) => b.createTime - a.createTime || b.id - a.id);
  }

  /** Finds one of the customer's own orders. Another customer's order counts as not found. */
  find(customerId: number, id: number) {
    return this.all.find(it => it.id === id && it.customerId === customerId) ?? fail(404, '订单不存在');
  }

  place(purchase: Purchase, createTime?: number) {
    // One above the highest id, so ids 3 and 7 give 8, and an empty book starts at 1.
    const id = this.orders.reduce((last, it) => Math.max(last, it.id), 0) + 1;
    const order = newOrder(id, purchase, createTime);
    this.orders.push(order);
    return order;
  }

  pay(order: Order, payment: Payment) {
    settle(order, payment);
    this.paid.emit(order);
  }

  cancel(order: Order, { hasRunOut = false } = {}) {
    if (!canCancel(order)) fail(400, '该订单不能取消');
    end(order, OrderStatus.cancelled);
    this.cancelled.emit({ order, hasRunOut });
  }
}
