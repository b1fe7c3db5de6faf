import type { DeliveryFileResEntity } from '@/vesk/entity/services/delivery_file_res_entity';
import type { Json } from '@/vesk_base/entity/record';

const file = (fileType: number, fileName: string, path: string, accessUrl?: string) => ({
  fileType,
  fileName,
  fileUrl: `{storage}${path}`,
  accessUrl,
});

/** The files from the services in `DELIVERING`: all types that the app can open, and an archive that it cannot. */
export const DELIVERED_FILES: Json<DeliveryFileResEntity>[] = [
  file(1, '原始户型图', 'deliveries/plan_before.png'),
  file(1, '平面布置图', 'deliveries/plan_after.png'),
  file(1, '户型图打印版', 'deliveries/plan.pdf'),
  file(2, '客厅效果图', 'deliveries/living_room.jpg'),
  file(2, '餐厅效果图', 'deliveries/dining_room.jpg'),
  file(2, '主卧效果图（第二稿，床头背景墙改为木饰面）', 'deliveries/bedroom.JPG'),
  file(2, '客厅漫游动画', 'videos/living_room.mp4'),
  file(3, '全屋 720° 全景', 'deliveries/living_room.jpg', '{platform}static/panorama/index.html?id=7003'),
  file(4, '水电点位图.PDF', 'deliveries/wiring.PDF'),
  file(4, '施工报价单.pdf', 'documents/quotation.pdf'),
  file(4, '全套图纸', 'deliveries/drawings.zip'),
];

export const DELIVERING = [5001, 5002, 5003];

/** Videos of building sites, newest first; `day` counts from the start of the service. */
export const SITE_FILMS: [stageName: string, film: string, day: number][] = [
  ['泥瓦工程', 'sites/tiles', 28],
  ['水电改造', 'sites/pipes', 13],
  ['拆改工程', 'sites/walls', 4],
];
