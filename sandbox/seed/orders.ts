/*
 * Builds orders from a product variant and a quantity, then moves them through payment. newOrder
 * copies names, prices and addresses into one record that starts as unpaid with its whole total as
 * debt; settle books money against that total and hands over to setStatus. Amounts come in fen
 * from the product and are in yuan from the order onwards. The debt that remains decides whether
 * newPayment makes a paid or an open payment.
 */
import type { Json } from '@/vesk_base/entity/record';
import { type MyTabOrderInfo, OrderStatus } from '@/vesk/entity/orders/my_tab_order_info';

import { now } from '../clock';
import { type DeliveryAddress, deliveryAddressSeed } from './delivery_addresses';
import { type Estate, estateSeed } from './estates';
import { nameOf, type Product, productSeed, type Sku } from './products';

const HOUR = 3_600_000;
const DAY = 24 * HOUR;

export interface Order extends Json<MyTabOrderInfo> {
  id: number;
  /** The buyer. */
  customerId: number;
  orderStatus: OrderStatus;
  createTime: number;
  /** In yuan. */
  totalAmount: number;
}

/**
 * The Record type demands a name for each status, so a new member of OrderStatus does not compile
 * until it is named here.
 */
export const STATUS_NAMES: Record<OrderStatus, string> = {
  [OrderStatus.all]: '全部',
  [OrderStatus.unpaid]: '待付款',
  [OrderStatus.underWay]: '进行中',
  [OrderStatus.completed]: '已完成',
  [OrderStatus.cancelled]: '已取消',
};

/**
 * The variant has to be one of this product's: the price comes from `sku`, but the deposit, the
 * unit and the texts of its values come from `product`. A value that the product does not know
 * leaves an empty part in the name.
 */
interface Purchase {
  id: number;
  customerId: number;
  product: Product;
  sku: Sku;
  number: number;
  createTime?: number;
  estate?: Estate;
  address?: DeliveryAddress;
  remarks?: string;
  params?: string;
}

/** An order that waits for its payment. */
export function newOrder(purchase: Purchase): Order {
  const { id, customerId, product, sku, number, createTime = now(), estate, address } = purchase;
  // Fen become yuan here. For 89 pieces at 12800 fen with a deposit of 2000 fen each, `price` is
  // 128, `deposit` 1780 and `totalAmount` 11392 + 1780 = 13172. The deposit comes on top of the
  // price, and `subtotal` below leaves it out.
  const price = sku.price / 100;
  const deposit = (product.deposit * number) / 100;
  const totalAmount = (sku.price * number) / 100 + deposit;
  // The order number is TR, the creation time in UTC as fourteen digits down to the second, and
  // the id, which keeps orders of the same second apart.
  return {
    id,
    orderNo: `TR${new Date(createTime).toISOString().replace(/\D/g, '').slice(0, 14)}${id}`,
    orderName: product.name,
    orderStatus: OrderStatus.unpaid,
    orderStatusName: STATUS_NAMES[OrderStatus.unpaid],
    type: product.categoryTypeId,
    customerId,
    createTime,
    buyCount: number,
    payTypeName: '微信支付',
    remarks: purchase.remarks,
    params: purchase.params,
    totalAmount,
    receivableAmount: totalAmount,
    totalReceivableAmount: totalAmount,
    totalActualIncomeAmount: 0,
    debtAmount: totalAmount,
    totalDebtAmount: totalAmount,
    depositTotalAmount: deposit,
    orderDetailVOS: [
      {
        id: id * 10 + 1,
        orderId: id,
        productId: sku.id,
        name: nameOf(product, sku.valueIds),
        spuName: product.name,
        fullName: product.name,
        imageUrl: sku.imageUrl ?? product.imageUrl,
        number: String(number),
        unit: product.unitName,
        price,
        subtotal: price * number,
        totalAmount,
        depositAmount: deposit,
      },
    ],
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
    },
  };
}

/** What has been paid for an order so far leaves its debt. */
export function settle(order: Order, amount: number, status = OrderStatus.underWay) {
  // Payments add up: 50 and then 30 on a total of 100 leave a debt of 20. The status comes from
  // the argument and not from the debt, so a part payment also moves the order to `underWay`
  // unless the caller passes another status.
  const paid = (order.totalActualIncomeAmount ?? 0) + amount;
  const debt = order.totalAmount - paid;
  Object.assign(order, { totalActualIncomeAmount: paid, debtAmount: debt, totalDebtAmount: debt });
  setStatus(order, status);
}

/**
 * Changes the order in place and writes the status together with its name, so that the two cannot
 * disagree.
 */
export function setStatus(order: Order, status: OrderStatus) {
  Object.assign(order, { orderStatus: status, orderStatusName: STATUS_NAMES[status] });
}

export function orderSeed(): Order[] {
  const [table, chair, design] = productSeed() as [Product, Product, Product];
  // Taken by position, the first and the third entry. A new entry before them in either seed would
  // give these orders another house or address.
  const [annasHouse, , bensHouse] = estateSeed();
  const [annasAddress, , bensAddress] = deliveryAddressSeed();
  const buy = (product: Product, purchase: Omit<Purchase, 'product' | 'sku'>) =>
    newOrder({ ...purchase, product, sku: product.skus[0]! });

  const unpaid = buy(table, {
    id: 5001,
    customerId: 1001,
    number: 1,
    createTime: now() - HOUR,
    address: annasAddress,
  });
  const underWay = buy(design, {
    id: 5002,
    customerId: 1001,
    number: 89,
    createTime: now() - 12 * DAY,
    estate: annasHouse,
    remarks: '希望多一些收纳',
  });
  const completed = buy(chair, {
    id: 5003,
    customerId: 1002,
    number: 4,
    createTime: now() - 40 * DAY,
    address: bensAddress,
    estate: bensHouse,
  });
  // Paying the full total brings the debt to exactly 0, which `newPayment` reads as paid. The
  // first order is not settled and keeps its debt.
  settle(underWay, underWay.totalAmount);
  settle(completed, completed.totalAmount, OrderStatus.completed);
  return [unpaid, underWay, completed];
}
