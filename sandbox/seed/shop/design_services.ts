import type { Product } from './products';

/** The category of products that are bought for a house. */
const FOR_A_HOUSE = 10;

type Row = [name: string, picture: string, fen: number, unitName: string];

const ROWS: Row[] = [
  ['户型优化 三套平面方案', 'cases/living_room_nordic_wide', 69_900, '套'],
  ['单空间设计 效果图与施工图', 'cases/bedroom_cream', 129_900, '间'],
  ['软装搭配 清单与陪同选购', 'cases/dining_room_french', 199_950, '套'],
  ['上门量房与一对一咨询', 'menus/measure', 19_900, '次'],
  ['工人上门勘察与报价', 'sites/tiles', 9_900, '次'],
];

/** What designers and workers sell on their home pages. The ids of products start at 401, those of SKUs at 411. */
export const designServices = (): Product[] =>
  ROWS.map(([name, picture, price, unitName], index) => ({
    id: 401 + index,
    name,
    imageUrl: `{storage}${picture}.webp`,
    unitName,
    categoryTypeId: FOR_A_HOUSE,
    deposit: 0,
    minimumOrderQuantity: 1,
    stepLength: 1,
    properties: [{ id: 401 + index, name: '服务', values: [{ id: 411 + index, value: '标准服务' }] }],
    skus: [{ id: 411 + index, valueIds: [411 + index], price }],
  }));

export const DESIGN_SKUS = [51, 411, 412, 413, 414];
export const WORKER_SKU = 415;
