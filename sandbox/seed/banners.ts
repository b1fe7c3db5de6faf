import type { BannerListRes } from '@/vesk/entity/home/banner_list_res';
import type { Json } from '@/vesk_base/entity/record';

const banner = (id: number, title: string, target: Json<BannerListRes>): Json<BannerListRes> => ({
  id,
  title,
  type: 1,
  resType: 1,
  sort: id,
  release: true,
  createTime: 1_700_000_000_000,
  ...target,
});

export const bannerSeed = () => [
  banner(1, '新房装修季', {
    resUrl: '{storage}banners/season.webp',
    jumpUrl: '{platform}static/activity/season.html',
  }),
  banner(2, '三分钟看懂全屋定制', {
    resType: 2,
    resUrl: '{storage}videos/living_room.mp4',
    videoThumbnail: '{storage}banners/custom.webp',
  }),
  banner(3, '装修管家全程陪伴', {
    resUrl: '{storage}banners/steward.webp',
    jumpUrl: '{platform}static/online-supervision/index.html?bar=app',
  }),
];
