import type { Json } from '@/vesk_base/entity/record';
import { type GrabOrderReqEntity, GrabStatus } from '@/vesk_im/entity/grab_order_entities';

import { HOUR } from '../../china_time';
import { now } from '../../clock';

/** A service that is offered to the staff. Its amount is in yuan. */
export interface GrabOrder extends Json<GrabOrderReqEntity> {
  id: number;
  status: GrabStatus;
  createTime: number;
  customerId: number;
}

const COUNT = 14;

const SERVICES: [product: string, amount: number, remarks: string][] = [
  ['全屋设计 · 标准版', 8900, '希望周末上门量房，工作日只有晚上方便沟通。'],
  ['厨卫翻新设计', 2580.5, '边住边装，想先做卫生间。'],
  ['软装搭配', 3600, '硬装已经完工，喜欢原木风。'],
  ['上门量房', 199, ''],
  ['全屋设计 · 全案版', 23_800, '三代同住，需要一间老人房和一间儿童房。'],
];
/** Buyers without an account, who exist only in these orders. */
export const BUYERS = [
  ['孟先生', 'chen'],
  ['钱女士', 'shen'],
  ['罗先生', 'he'],
  ['苏女士', 'xu'],
  ['韩先生', 'fang'],
  ['秦女士', 'tang'],
  ['杜先生', 'liang'],
].map(([name, face], index) => ({ id: 1201 + index, name, avatar: `{storage}avatars/${face}.webp` }));

const HOUSES = ['翠苑三区 68㎡ 2室1厅', '江南府 128㎡ 4室2厅', '桂花城 95㎡ 3室2厅', '云栖里 142㎡ 4室2厅'];

/** What differs in the four newest offers, newest first. Designers without an account have accepted all older ones. */
const LATEST: Partial<GrabOrder>[] = [
  { status: GrabStatus.open, grabUserId: null },
  { status: GrabStatus.cancelled, grabUserId: null },
  { status: GrabStatus.open, grabUserId: null, questionnaireRecordId: null, answerId: null },
  { grabUserId: 3001 },
];

/** Oldest first. */
export const grabOrderSeed = (): GrabOrder[] =>
  Array.from({ length: COUNT }, (_, index) => {
    const age = COUNT - 1 - index;
    const [productInfo, orderAmount, remarks] = SERVICES[age % SERVICES.length]!;
    const buyer = BUYERS[age % BUYERS.length]!;
    return {
      id: 101 + index,
      status: GrabStatus.grabbed,
      grabUserId: 3003 + (index % 4),
      createTime: now() - (age * 9 + 3) * HOUR,
      productInfo,
      orderAmount,
      customerId: buyer.id,
      customerInfo: buyer.name,
      estateInfo: `杭州市 ${HOUSES[age % HOUSES.length]}`,
      butler: age % 2 ? '客服小叶' : '客服小唐',
      remarks,
      questionnaireRecordId: 6101 + index,
      answerId: 6201 + index,
      ...LATEST[age],
    };
  });
