import type { BannerListRes } from '@/vesk/entity/banner_list_res';
import type { Json } from '@/vesk_base/entity/record';

export const bannerSeed = (): Json<BannerListRes>[] => [
  {
    id: 1,
    title: '新房装修季',
    type: 1,
    resType: 1,
    resUrl: '{storage}banners/season.webp',
    jumpUrl: '{platform}static/activity/season.html',
    sort: 1,
    release: true,
    createTime: 1_700_000_000_000,
  },
  {
    id: 2,
    title: '三分钟看懂全屋定制',
    type: 1,
    resType: 2,
    resUrl: '{storage}banners/custom.mp4',
    videoThumbnail: '{storage}banners/custom.jpg',
    sort: 2,
    release: true,
    createTime: 1_700_000_000_000,
  },
];
