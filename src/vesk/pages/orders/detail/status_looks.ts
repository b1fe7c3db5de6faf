import { AppColors } from '@/vesk_base/res/app_colors';

import { OrderStatus } from '../../../entity/orders/my_tab_order_info';
import { type OrderDetailVOS } from '../../../entity/orders/order_detail_entity';
import { R } from '../../../res/r';

/** Two colours, from left to right. */
export type Gradient = readonly [string, string];

export const GREY: Gradient = ['#DBDBDB', '#B5B5B5'];
export const ORANGE: Gradient = ['#FFBF38', AppColors.orange];
export const TEAL: Gradient = ['#20D4B9', '#29D6E0'];

const ORDER_LOOKS: Partial<Record<number, { image: string; colors: Gradient }>> = {
  [OrderStatus.unpaid]: { image: R.assetsImagesOrderDetailIcOrderWait, colors: ORANGE },
  [OrderStatus.underWay]: { image: R.assetsImagesOrderDetailOrderWait, colors: ORANGE },
  [OrderStatus.completed]: { image: R.assetsImagesOrderDetailOrderSuccess, colors: TEAL },
  [OrderStatus.cancelled]: { image: R.assetsImagesOrderDetailOrderCancel, colors: GREY },
};

export const lookOf = (status: number) => ORDER_LOOKS[status] ?? { image: null, colors: TEAL };

type Tags = Partial<Record<number, [text: string, colors: Gradient]>>;

const ENDED: Tags = { 2: ['已完成', TEAL], 3: ['已取消', GREY] };
const SENT: Tags = { ...ENDED, 8: ['待发货', ORANGE], 9: ['待收货', ORANGE] };
const ROOM: Tags = { ...ENDED, 0: ['未开始', GREY], 1: ['服务中', ORANGE] };

/** The tags for the states of an order line, by the line's type. */
const TAGS: [types: number[], tags: Tags][] = [
  [[1, 2, 3, 4], { ...SENT, 10: ['已签收', ORANGE] }],
  [
    [5],
    {
      ...ENDED,
      0: ['未开始', GREY],
      12: ['深化设计', ORANGE],
      13: ['待安装', ORANGE],
      4: ['待确认', ORANGE],
    },
  ],
  [[6, 7, 8, 10, 12, 13], { ...ROOM, 4: ['待确认', ORANGE] }],
  [[9], { ...SENT, 15: ['已绑定', ORANGE], 16: ['已解绑', ORANGE] }],
  [[11], ROOM],
];

/** The tag with the progress of an order line; undefined if the line's type has no such state. */
export const tagOf = ({ type, serveStatus }: Pick<OrderDetailVOS, 'type' | 'serveStatus'>) =>
  TAGS.find(([types]) => types.includes(type ?? -1))?.[1][serveStatus ?? -1];
