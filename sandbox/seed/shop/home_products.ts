/*
 * Turns a compact table into the list of recommended products. The ids are those of SKUs in
 * `products.ts`, not of products, and the prices repeat the ones given there, so a change of price
 * has to be made in both places. The list is built once, when the module loads, and is shared by
 * its importers.
 */
import type { ProductRecommendsListEntity } from '@/vesk/entity/home/product_recommends_list_entity';
import type { Json } from '@/vesk_base/entity/record';

const [DESIGN, WORKER, MATERIAL] = [1, 2, 3];

type Product = [id: number, picture: string, fullName: string, fen: number, unitName: string, kind?: number];

const PRODUCTS: Product[] = [
  [82, 'products/sofa', '云朵奶油风布艺沙发 科技布可拆洗双人位', 399_900, '张'],
  [31, 'products/dining_table', '岩板餐桌 现代简约小户型饭桌', 268_000, '张'],
  [51, 'cases/living_room_cream', '全屋设计 资深设计师一对一出图', 12_800, '㎡', DESIGN],
  [83, 'products/armchair', '单人休闲椅 羊羔绒客厅阳台单椅', 129_900, '把'],
  [73, 'products/floor_lamp', '黄铜钓鱼落地灯 客厅沙发旁氛围灯', 65_900, '盏'],
  [74, 'sites/tiles', '泥瓦工上门 墙地砖铺贴含辅料', 6_800, '㎡', WORKER],
  [75, 'products/bed', '北欧实木软包大床 主卧1.8米', 458_000, '张'],
  [41, 'products/dining_chair', '软包餐椅 雾霾蓝', 45_900, '把'],
  [76, 'products/basin', '悬浮浴室柜 岩板一体盆', 219_900, '套'],
  [77, 'products/coffee_table', '天然大理石圆几 小户型客厅茶几', 158_000, '张'],
  [78, 'products/sideboard', '实木餐边柜 客厅靠墙储物柜', 236_000, '个'],
  [79, 'products/bathtub', '独立式亚克力浴缸 家用成人1.5米', 329_900, '个'],
  [80, 'products/plant', '琴叶榕大型绿植 净化空气包成活', 26_800, '盆'],
  [81, 'products/vase', '粗陶手工花瓶 侘寂风摆件两件套', 8_905, '套'],
];

/**
 * A row without a kind counts as material: the sofa gets `homeTypeId` 3, whereas the tiler states
 * 2.
 */
export const homeProducts: Json<ProductRecommendsListEntity>[] = PRODUCTS.map(
  ([id, picture, fullName, price, unitName, homeTypeId = MATERIAL]) => ({
    id,
    fullName,
    homeTypeId,
    imageUrl: `{storage}${picture}.webp`,
    price,
    unitName,
  }),
);
