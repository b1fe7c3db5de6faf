/*
 * Creates the seed orders with a past that is consistent with their age. `goods` prepares a
 * factory of order lines for each product, `orderSeed` combines such lines with a customer, an
 * estate and an address, and `tell` replays what has happened since: placing, paying, ending and
 * refunding. All times are relative to the clock at the moment of the call, so the orders are
 * equally old whenever the data are seeded.
 */
import { OrderStatus } from '@/vesk/entity/orders/my_tab_order_info';

import {
  end,
  type Line,
  newOrder,
  type Order,
  paidOf,
  type Purchase,
  settle,
  sumOf,
} from '../../books/order';
import { atDaytime, DAY, HOUR, MINUTE, startOfDay } from '../../china_time';
import { now } from '../../clock';
import { estateSeed } from '../houses/estates';
import { deliveryAddressSeed } from './delivery_addresses';

/**
 * The first call fixes the product, the second one the quantity and the particulars of one order.
 * `more` is spread last, so it can replace the defaults: `sideboard(1, { type: 5 })` is not of
 * type 3. The `productId` is the id of a SKU, for example 31 for the table, whose product has the
 * id 301.
 */
const goods =
  (productId: number, picture: string, spuName: string, name: string, price: number, unit: string) =>
  (number = 1, more: Partial<Line> = {}): Line => ({
    ...{ productId, type: 3, spuName, name, price, unit, number },
    imageUrl: `{storage}${picture}.webp`,
    ...more,
  });

const table = goods(
  31,
  'products/dining_table',
  '岩板餐桌 现代简约小户型饭桌',
  '1.6米 雪山白',
  268_000,
  '张',
);
const chair = goods(41, 'products/dining_chair', '软包餐椅', '雾霾蓝', 45_900, '把');
const lamp = goods(73, 'products/floor_lamp', '黄铜钓鱼落地灯', '暖光款', 65_900, '盏');
const bed = goods(75, 'products/bed', '北欧实木软包大床', '1.8米', 458_000, '张');
const basin = goods(76, 'products/basin', '悬浮浴室柜 岩板一体盆', '80厘米', 219_900, '套');
const coffeeTable = goods(77, 'products/coffee_table', '天然大理石圆几', '鱼肚白', 158_000, '张');
const sideboard = goods(78, 'products/sideboard', '实木餐边柜', '按尺寸定制', 236_000, '个');
const bathtub = goods(79, 'products/bathtub', '独立式亚克力浴缸', '1.5米', 329_900, '个');
const plant = goods(80, 'products/plant', '琴叶榕', '带陶盆', 26_800, '盆');
const vase = goods(81, 'products/vase', '粗陶手工花瓶', '两件套', 8_905, '套');
const design = goods(51, 'cases/living_room_cream', '全屋设计', '资深设计师', 12_800, '㎡');
const tiler = goods(74, 'sites/tiles', '泥瓦工上门', '墙地砖铺贴', 6_800, '㎡');
const camera = goods(91, 'menus/camera', '工地摄像头', '按月租用', 3_000, '月');

/** The goods of the generated orders that fill long lists. */
export const SMALL_GOODS = [vase, plant, lamp, coffeeTable, basin];

/** What has happened to an order since it was placed. */
interface Story extends Pick<Order, 'attachments' | 'expectArriveTime' | 'serveStartTime'> {
  /** Milliseconds since the order was placed. */
  age: number;
  /** The number of the order's payments that have been made. */
  paid?: number;
  /** Replaces the status that follows from the payments. */
  status?: OrderStatus;
  /** The reason for a refund: of everything for a cancelled order, otherwise of the deposit. */
  refund?: string;
}

/**
 * The steps must keep this order: payments are settled before a status is forced upon the order,
 * and the refund is computed from the payments that have been settled by then. Without `status`,
 * the order keeps the one that it has after its payments.
 */
function tell(id: number, purchase: Purchase, { age, paid = 0, status, refund, ...details }: Story): Order {
  // Only orders older than a day go through `atDaytime`. Younger ones keep their exact age,
  // because a shift of hours would matter to them: order 5004 is 22.5 hours old and close to its
  // payment deadline.
  const order = Object.assign(
    newOrder(id, purchase, age > DAY ? atDaytime(now() - age) : now() - age),
    details,
  );
  // The first payment is made 5 minutes after the order was placed, and each further one 3 days
  // after the previous one. With `paid` 0 the slice is empty and nothing is settled.
  for (const [index, payment] of order.payments.slice(0, paid).entries())
    settle(order, payment, order.createTime + 5 * MINUTE + index * 3 * DAY);
  // Completed and cancelled orders have to go through `end`; any other status is simply assigned.
  if (status === OrderStatus.completed || status === OrderStatus.cancelled) end(order, status);
  else order.status = status ?? order.status;
  // The spread copies the sums of the settled payments, then `amount` is replaced: a cancelled
  // order such as 5009 gets its whole amount back, a completed one such as 5010 gets 0 there. The
  // refund is dated halfway through the order's age, so 15 days ago for 5009.
  if (refund) {
    const sum = sumOf(paidOf(order));
    const amount = status === OrderStatus.cancelled ? sum.amount : 0;
    order.refunds.push({ ...sum, amount, id: id + 9_000_000, reason: refund, payTime: now() - age / 2 });
  }
  return order;
}

/**
 * Orders 5001 to 5011 are individual cases; 4901 to 4916 are generated, with ages from 200 down to
 * 50 days. Every fourth of these, starting with 4901, is cancelled without a payment, the others
 * are paid and completed. `shareSeed` in `group_buys.ts` refers to several of these orders by id,
 * so renumbering them breaks that link.
 */
export function orderSeed(): Order[] {
  const { unpaid, completed, cancelled } = OrderStatus;
  // An unknown id yields undefined here and in `address`, not an error, so a mistyped id goes
  // unnoticed at this point.
  const estate = (id: number) => estateSeed().find(it => it.id === id);
  const address = (id: number) => deliveryAddressSeed().find(it => it.id === id);
  const atHome = (...lines: Line[]): Purchase => ({ customerId: 1001, lines, estate: estate(701) });
  // Extends `atHome`, so these orders have both an estate and an address; services in the home get
  // only the estate.
  const delivered = (...lines: Line[]): Purchase => ({ ...atHome(...lines), address: address(801) });

  return [
    tell(5001, delivered(table()), { age: HOUR }),
    tell(
      5002,
      { ...atHome(design(89, { type: 10, deposit: 2_000, serveStatus: 1 })), remarks: '希望多一些收纳' },
      {
        age: 12 * DAY,
        paid: 1,
        serveStartTime: '签约后 3 个工作日内上门量房',
        attachments: [
          { fileName: '全屋设计报价单.pdf', fileUrl: '{storage}documents/quotation.pdf' },
          { fileName: '客厅效果图.BMP', fileUrl: '{storage}documents/living_room.BMP' },
          { fileName: '量房记录.mp4', fileUrl: '{storage}videos/site_visit.mp4' },
        ],
      },
    ),
    tell(
      5003,
      { customerId: 1002, lines: [chair(4)], address: address(803), estate: estateSeed()[2] },
      { age: 40 * DAY, paid: 1, status: completed },
    ),
    // The payment of this order is due in less than two hours.
    tell(5004, delivered(lamp(), vase(3), plant(2)), { age: 22.5 * HOUR }),
    // This order is not cancelled at its deadline, because the first instalment has been paid.
    tell(
      5005,
      {
        ...delivered(sideboard(1, { type: 5 })),
        stages: [
          { reason: '定金', percent: 10 },
          { reason: '尾款', percent: 90 },
        ],
      },
      { age: 20 * HOUR, paid: 1, status: unpaid },
    ),
    tell(
      5006,
      {
        ...atHome(tiler(126.5, { type: 7, serveStatus: 1, quotationId: 8801 })),
        stages: [
          { reason: '开工款', percent: 40 },
          { reason: '中期款', percent: 35 },
          { reason: '竣工款', percent: 25 },
        ],
      },
      { age: 6 * DAY, paid: 1, serveStartTime: '水电验收次日进场' },
    ),
    tell(
      5007,
      delivered(
        bathtub(1, { serveStatus: 9 }),
        basin(2),
        bed(1, { serveStatus: 10 }),
        coffeeTable(),
        chair(4, { serveStatus: 9 }),
      ),
      { age: 3 * DAY, paid: 1, expectArriveTime: startOfDay(now()) + 4 * DAY + 18 * HOUR },
    ),
    tell(5008, atHome(camera(6, { type: 9, deposit: 5_000, serveStatus: 15 })), { age: 9 * DAY, paid: 1 }),
    tell(5009, atHome(design(60, { type: 10, deposit: 2_000 })), {
      age: 30 * DAY,
      paid: 1,
      status: cancelled,
      refund: '设计面积有误，重新下单',
    }),
    tell(5010, atHome(camera(3, { type: 9, deposit: 10_000 })), {
      age: 20 * DAY,
      paid: 1,
      status: completed,
      refund: '设备已归还',
    }),
    // An order without lines: the shop has removed the only one.
    tell(5011, delivered(), { age: 15 * DAY, status: cancelled }),
    ...Array.from({ length: 16 }, (_, index) =>
      tell(4901 + index, delivered(SMALL_GOODS[index % SMALL_GOODS.length]!(1 + (index % 3))), {
        age: (200 - 10 * index) * DAY,
        ...(index % 4 ? { paid: 1, status: completed } : { status: cancelled }),
      }),
    ),
  ];
}
