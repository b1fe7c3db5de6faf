/*
 * Assembles the catalogue of products and finds SKUs in it. It joins three sources: detailed
 * products with several variants, rows for products with a single variant, and custom furniture
 * that is generated for each kind of wood. The latter two go through `simple`, which derives the
 * ids of product and property from the SKU. The catalogue is rebuilt on each call, so callers
 * never share its product objects. `design_services.ts` and `simple_product.ts` import only types
 * from here, which avoids a circular import at run time.
 */
import type { Properties, SkuAndProperties } from '@/vesk/entity/checkout/product_sku_entity';
import type { Json } from '@/vesk_base/entity/record';

import { designServices } from './design_services';

import { simple } from './simple_product';

// The categories. The first four are delivered to an address.
const [SANITARY, LIGHTING, MATERIAL, DECORATION] = [1, 2, 3, 4];
/**
 * These numbers are repeated elsewhere: `design_services.ts` has its own `FOR_A_HOUSE`, and the
 * seed orders use 5, 7, 9 and 10 as the types of their lines.
 */
const [MADE_TO_MEASURE, WORKER, CAMERA, FOR_A_HOUSE, CUSTOM] = [5, 7, 9, 10, 12];

/**
 * The id must be unique across all products, because `findSku` searches by it alone. Ids of values
 * are a separate series: 31 is the SKU of a table, but also the value for a blue chair. `imageUrl`
 * is set only where a variant has a picture of its own.
 */
export interface Sku extends Pick<Json<SkuAndProperties>, 'imageUrl'> {
  id: number;
  /** In fen. */
  price: number;
  /** The id of a value for each property, in the order of the properties. */
  valueIds: number[];
}

export interface Product {
  id: number;
  name: string;
  imageUrl: string;
  unitName: string;
  categoryTypeId: number;
  /** Per piece, in fen. */
  deposit: number;
  minimumOrderQuantity: number;
  stepLength: number;
  /** The designer who answers questions about the product. If omitted, `adviserOf` picks one. */
  designerId?: number;
  /**
   * The position of a property matters, because `nameOf` matches it with the value id at the same
   * index. SKU 31 with `[11, 2]` is named "1.6米 雪山白"; with `[2, 11]` neither value would be found
   * and the name would be a lone space.
   */
  properties: (Json<Properties> & { values: { id: number; value: string }[] })[];
  /**
   * Not every combination of values needs a SKU: the table has three sizes and two colours but
   * only five variants, as the 1.4 metre one does not come in black.
   */
  skus: Sku[];
}

/** The name of a variant, which consists of its values. */
export const nameOf = ({ properties }: Product, valueIds: number[]) =>
  properties.map(({ values }, index) => values.find(it => it.id === valueIds[index])?.value).join(' ');

const BLACK_TABLE = '{storage}products/dining_table_black.webp';

const withVariants = (): Product[] => [
  ...designServices(),
  {
    id: 301,
    name: '岩板餐桌 现代简约小户型饭桌',
    designerId: 3001,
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
      { id: 33, valueIds: [11, 21], price: 288_050, imageUrl: BLACK_TABLE },
      { id: 34, valueIds: [12, 2], price: 318_000 },
      { id: 35, valueIds: [12, 21], price: 338_000, imageUrl: BLACK_TABLE },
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
      { id: 42, valueIds: [32], price: 45_900, imageUrl: '{storage}products/dining_chair_oat.webp' },
    ],
  },
  {
    id: 303,
    name: '全屋设计',
    imageUrl: '{storage}cases/living_room_cream.webp',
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

/**
 * `choice` holds a property and its value, separated by one space: "光色 暖光款" becomes the property
 * "光色" with the value "暖光款". Neither part may contain a space, as `simple` uses only the first two
 * parts. `sku` also determines the product's id, so 73 belongs to product 10073.
 */
type Row = [
  sku: number,
  category: number,
  picture: string,
  name: string,
  fen: number,
  unit: string,
  choice: string,
];

// prettier-ignore
const SINGLES: Row[] = [
  [73, LIGHTING, 'products/floor_lamp', '黄铜钓鱼落地灯', 65_900, '盏', '光色 暖光款'],
  [74, WORKER, 'sites/tiles', '泥瓦工上门', 6_800, '㎡', '项目 墙地砖铺贴'],
  [75, MATERIAL, 'products/bed', '北欧实木软包大床', 458_000, '张', '尺寸 1.8米'],
  [76, SANITARY, 'products/basin', '悬浮浴室柜 岩板一体盆', 219_900, '套', '宽度 80厘米'],
  [77, MATERIAL, 'products/coffee_table', '天然大理石圆几', 158_000, '张', '台面 鱼肚白'],
  [78, MADE_TO_MEASURE, 'products/sideboard', '实木餐边柜', 236_000, '个', '规格 按尺寸定制'],
  [79, SANITARY, 'products/bathtub', '独立式亚克力浴缸', 329_900, '个', '长度 1.5米'],
  [80, DECORATION, 'products/plant', '琴叶榕', 26_800, '盆', '花盆 带陶盆'],
  [81, DECORATION, 'products/vase', '粗陶手工花瓶', 8_905, '套', '规格 两件套'],
  [82, MATERIAL, 'products/sofa', '云朵奶油风布艺沙发', 399_900, '张', '规格 双人位'],
  [83, MATERIAL, 'products/armchair', '单人休闲椅', 129_900, '把', '面料 羊羔绒'],
  [91, CAMERA, 'menus/camera', '工地摄像头', 3_000, '月', '租期 按月租用'],
];

/**
 * The position of a row goes into the ids of `customMade`, so inserting or moving a row renumbers
 * other products. The picture is a bare name, to which the folder and, where needed, the wood are
 * added later.
 */
const CUSTOM_KINDS: [picture: string, name: string, fen: number, unit: string][] = [
  ['sideboard', '餐边柜 按墙面尺寸做满，一门到顶', 128_000, '延米'],
  ['basin', '浴室柜', 189_900, '套'],
  ['bed', '储物床 床头软包可选色', 398_000, '张'],
  ['dining_table', '餐桌', 216_000, '张'],
  ['sofa', '沙发 坐深与软硬可调', 168_000, '延米'],
  ['coffee_table', '茶几', 86_050, '张'],
  ['armchair', '休闲椅', 112_000, '把'],
  ['dining_chair', '餐椅', 39_900, '把'],
];

/**
 * The order counts here too: it determines the ids and the surcharge, which is 0 for oak, 20,000
 * fen for walnut and 40,000 fen for cherry.
 */
const WOODS = { 白橡木: 'oak', 黑胡桃: 'walnut', 樱桃木: 'cherry' };
/** Furniture with a picture for each kind of wood. All other custom furniture has a single picture. */
const IN_WOOD = ['sideboard', 'bed', 'dining_table', 'coffee_table', 'dining_chair'];

/**
 * Each wood takes a block of eight ids, from 201 to 224 in total. The walnut bed has round 1 and
 * index 2, which gives the id 201 + 8 + 2 = 211, the price 398,000 + 20,000 = 418,000 fen and the
 * picture `products/walnut_bed`. The walnut sofa, 213, keeps the plain `products/sofa`, since it
 * is not in `IN_WOOD`.
 */
const customMade = () =>
  Object.entries(WOODS).flatMap(([wood, timber], round) =>
    CUSTOM_KINDS.map(([picture, name, fen, unitName], index) =>
      simple({
        id: 201 + round * CUSTOM_KINDS.length + index,
        name: `定制${wood}${name}`,
        picture: `products/${IN_WOOD.includes(picture) ? `${timber}_` : ''}${picture}`,
        price: fen + round * 20_000,
        unitName,
        categoryTypeId: CUSTOM,
        choice: ['木材', wood],
      }),
    ),
  );

/** Everything that the platform sells. */
export const productSeed = (): Product[] => [
  ...withVariants(),
  ...SINGLES.map(([id, categoryTypeId, picture, name, price, unitName, choice]) =>
    simple({
      ...{ id, categoryTypeId, picture, name, price, unitName },
      choice: choice.split(' ') as [string, string],
    }),
  ),
  ...customMade(),
];

/** Finds a variant and its product; undefined for an unknown id. */
export function findSku(id: number) {
  // Each call builds the whole catalogue anew, so changes to a returned product are lost on the
  // next call. Fetch the catalogue once when looking up many ids.
  for (const product of productSeed()) {
    const sku = product.skus.find(it => it.id === id);
    if (sku) return { product, sku };
  }
}
