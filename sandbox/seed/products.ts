/*
 * Defines what can be bought and supplies the catalogue. A product lists its properties with their
 * possible values, and each variant picks one value per property and carries its own price.
 * `nameOf` turns such a pick back into text, and orders.ts combines a variant's price with the
 * product's deposit. Prices stay whole numbers of fen here; the conversion to yuan happens when an
 * order is made.
 */
import type { Json } from '@/vesk_base/entity/record';
import type { Properties, SkuAndProperties } from '@/vesk/entity/checkout/product_sku_entity';

import { designServices } from './design_services';

/** Products with this category are bought for a house; 1 to 4 are delivered to an address. */
const FOR_A_HOUSE = 10;
const MATERIAL = 3;

/**
 * `imageUrl` may be left out, as in the variants below; an order then shows the picture of the
 * product.
 */
export interface Sku extends Pick<Json<SkuAndProperties>, 'imageUrl'> {
  id: number;
  /** In fen. */
  price: number;
  /** One of each property, in their order. */
  valueIds: number[];
}

/**
 * The deposit is charged in addition to the price. For 60 pieces at 12800 fen with a deposit of
 * 2000 fen, an order comes to 7680 + 1200 = 8880 yuan.
 */
export interface Product {
  id: number;
  name: string;
  imageUrl: string;
  unitName: string;
  categoryTypeId: number;
  /** For each piece, in fen. */
  deposit: number;
  /**
   * `newOrder` takes the number as it comes, so whoever fills in a purchase has to respect this
   * and `stepLength`.
   */
  minimumOrderQuantity: number;
  stepLength: number;
  /**
   * The order of the properties matters, because `nameOf` matches them with `valueIds` by index.
   * Variant 33 has [11, 21], so 11 is looked up among the sizes and 21 among the colours, which
   * gives 1.6米 劳伦黑金.
   */
  properties: (Json<Properties> & { values: { id: number; value: string }[] })[];
  skus: Sku[];
}

/** A variant as people call it, by its values. */
export const nameOf = ({ properties }: Product, valueIds: number[]) =>
  properties.map(({ values }, index) => values.find(it => it.id === valueIds[index])?.value).join(' ');

/**
 * Ids of variants and ids of values are separate: 31 is a table variant and also a chair colour.
 * live_shop.ts refers to variants by id, such as 33 and 42, so keep them stable. Not every
 * combination needs a variant; the 1.4米 table has none in 劳伦黑金. The first variant of a product is
 * the one that `orderSeed` buys.
 */
export const productSeed = (): Product[] => [
  ...designServices(),
  {
    id: 301,
    name: '岩板餐桌 现代简约小户型饭桌',
    imageUrl: '{storage}products/dining_table.webp',
    unitName: '张',
    categoryTypeId: MATERIAL,
    deposit: 0,
    minimumOrderQuantity: 1,
    stepLength: 1,
    properties: [
      {
        id: 1,
        name: '尺寸',
        values: [
          { id: 1, value: '1.4米' },
          { id: 11, value: '1.6米' },
          { id: 12, value: '1.8米' },
        ],
      },
      {
        id: 2,
        name: '颜色',
        values: [
          { id: 2, value: '雪山白' },
          { id: 21, value: '劳伦黑金' },
        ],
      },
    ],
    skus: [
      { id: 31, valueIds: [11, 2], price: 268_000 },
      { id: 32, valueIds: [1, 2], price: 238_000 },
      { id: 33, valueIds: [11, 21], price: 288_050 },
      { id: 34, valueIds: [12, 2], price: 318_000 },
      { id: 35, valueIds: [12, 21], price: 338_000 },
    ],
  },
  {
    id: 302,
    name: '软包餐椅',
    imageUrl: '{storage}products/dining_chair.webp',
    unitName: '把',
    categoryTypeId: MATERIAL,
    deposit: 0,
    minimumOrderQuantity: 4,
    stepLength: 2,
    properties: [
      {
        id: 3,
        name: '颜色',
        values: [
          { id: 31, value: '雾霾蓝' },
          { id: 32, value: '燕麦色' },
        ],
      },
    ],
    skus: [
      { id: 41, valueIds: [31], price: 45_900 },
      { id: 42, valueIds: [32], price: 45_900 },
    ],
  },
  {
    id: 303,
    name: '全屋设计',
    imageUrl: '{storage}menus/design.webp',
    unitName: '㎡',
    categoryTypeId: FOR_A_HOUSE,
    deposit: 2_000,
    minimumOrderQuantity: 60,
    stepLength: 1,
    properties: [
      {
        id: 4,
        name: '设计师',
        values: [
          { id: 41, value: '资深设计师' },
          { id: 42, value: '首席设计师' },
        ],
      },
    ],
    skus: [
      { id: 51, valueIds: [41], price: 12_800 },
      { id: 52, valueIds: [42], price: 19_900 },
    ],
  },
  {
    id: 307,
    name: '全屋施工',
    imageUrl: '{storage}sites/paint.webp',
    unitName: '㎡',
    categoryTypeId: FOR_A_HOUSE,
    deposit: 2_000,
    minimumOrderQuantity: 40,
    stepLength: 1,
    properties: [
      {
        id: 7,
        name: '房屋现状',
        values: [
          { id: 71, value: '毛坯新房' },
          { id: 72, value: '旧房翻新' },
        ],
      },
    ],
    skus: [
      { id: 71, valueIds: [71], price: 39_900 },
      { id: 72, valueIds: [72], price: 46_900 },
    ],
  },
];
