import { type Order, orderSeed } from './orders';

export interface Payment {
  id: number;
  orderId: number;
  /** In yuan. */
  amount: number;
  isPaid: boolean;
  /** By this name WeChat knows it, once the buyer has been sent there. */
  prepayId: string | null;
}

export const newPayment = ({ id, debtAmount, totalAmount }: Order): Payment => ({
  id: id + 1000,
  orderId: id,
  amount: debtAmount || totalAmount,
  isPaid: debtAmount === 0,
  prepayId: null,
});

export const paymentSeed = () => orderSeed().map(newPayment);
