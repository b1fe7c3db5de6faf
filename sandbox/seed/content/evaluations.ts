/*
 * Generates evaluations of designers and workers by arithmetic instead of storing them. The
 * person's id and the evaluation's age give a number, `turn`, which picks customer, text, rank and
 * pictures, so repeated calls agree on everything but the times, which follow the clock.
 */
import { atDaytime, DAY, HOUR } from '../../china_time';
import { now } from '../../clock';
import { designers } from '../people';
import { DESIGN_SKUS, WORKER_SKU } from '../shop/design_services';
import { workers } from '../workers';

interface Evaluation {
  id: number;
  /** The id of the evaluated person. */
  braskId: number;
  userId: number;
  userNickName: string;
  rank: number;
  content: string;
  imgList: string[];
  skuId: number;
  createTime: number;
}

/** A service that is no longer sold, but still has evaluations. */
export const WITHDRAWN = { skuId: 499, name: '老房快速翻新设计', imageUrl: '{storage}sites/bare.webp' };

const CUSTOMERS = ['桃子妈妈', '一只橘猫', '滨江老陈', '慢慢', 'Yuki', '住在十七楼', '阿树'];
const ROOMS = ['living_room', 'bedroom', 'dining_room', 'kitchen', 'study', 'tv_wall', 'bathroom'];
const SITES = ['tiles', 'sealing', 'pipes', 'wood', 'paint', 'walls', 'bare'];
const PICTURES = [3, 0, 5, 1, 0, 7, 0];

/**
 * The order matters: index 4, the text with a complaint, is the one that can get rank 3. Index 5,
 * which mentions photos, meets the 7 in `PICTURES` because both lists have seven entries.
 */
const OF_DESIGN = [
  '第一版平面图就说到了心坎里，原来浪费的过道变成了一整面收纳柜。住进来三个月，没有一处后悔。',
  '沟通很顺畅，预算卡得很准，最后只超了两千块。',
  '我们家是八十年代的老房子，承重墙多，采光也差，之前找过两家公司都说只能照原样翻新。这次上门量了两遍，把厨房和小卧室对调，又在隔墙上开了一扇室内窗，客厅一下子就亮了。施工期间每个节点都到场，瓷砖排版、插座高度、灯带位置都是一处一处对过的。中途我们临时想加洗碗机，当天晚上就收到了改好的图纸。父母来住了一个星期，说比新房子还舒服。唯一的遗憾是没有早两年遇到，不然能少走很多弯路。已经推荐给同事了。',
  '效果图和落地几乎一样，灯光尤其好。',
  '方案不错，就是档期太满，出图比约定晚了几天。',
  '从选砖到窗帘都陪着跑，省了很多心。晒几张入住后的照片。',
  '很会听需求，不会硬推贵的材料。',
];
const OF_WORK = [
  '活做得细，验收时拿靠尺和空鼓锤查了一遍，一处问题都没有。',
  '每天准时到场，收工前把地扫得干干净净。',
  '报价清楚，没有中途加钱，还帮我们退了多买的材料。',
  '手艺好，话不多，有问题都会先拍照问过再做。',
  '质量可以，工期比说好的多了两天。',
];

/** The evaluations of each person, newest first. */
export function evaluationSeed(): Evaluation[] {
  const about = (braskId: number, count: number, isWorker: boolean) =>
    Array.from({ length: count }, (_, age): Evaluation => {
      const texts = isWorker ? OF_WORK : OF_DESIGN;
      // Shifts the cycles by person, so that neighbours in the list don't open with the same text:
      // 3001 starts at turn 0, 3004 at turn 3.
      const turn = age + (braskId % 1000) - 1;
      const pictures = isWorker ? SITES.map(it => `sites/${it}`) : ROOMS.map(it => `cases/${it}_cream`);
      const designSku = age === 1 ? WITHDRAWN.skuId : DESIGN_SKUS[age % DESIGN_SKUS.length]!;
      return {
        id: braskId * 100 + age,
        braskId,
        userId: 1201 + (turn % CUSTOMERS.length),
        userNickName: CUSTOMERS[turn % CUSTOMERS.length]!,
        rank: turn % texts.length === 4 && count > 5 ? 3 : turn % 3 === 1 ? 4 : 5,
        content: texts[turn % texts.length]!,
        imgList: pictures.slice(0, PICTURES[turn % PICTURES.length]).map(it => `{storage}${it}.webp`),
        skuId: isWorker ? WORKER_SKU : designSku,
        createTime: atDaytime(now() - (age * 17 + 3) * DAY - (turn % 9) * HOUR),
      };
    });
  // Designers get 7 down to 1 evaluations by their place in the list, then 7 again. Workers get 3
  // to 5, or none without `hasAuthRealName`, so the condition `count > 5` keeps rank 3 from them.
  return [
    ...designers.flatMap(({ id }, index) => about(id, 7 - (index % 7), false)),
    ...workers.flatMap(it => about(it.id, it.hasAuthRealName ? 5 - (it.id % 3) : 0, true)),
  ];
}
