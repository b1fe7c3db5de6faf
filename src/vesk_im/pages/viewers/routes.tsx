import { notBuilt } from '@/vesk_base/router/not_built';

export interface VideoPreviewArg {
  url: string;
}

export interface SingleImagePreviewArg {
  pictureUrl: string;
}

export interface PhotoGalleryArg {
  imgList: string[];
  index: number;
  /** Names the picture that grows into the gallery. */
  heroTag?: string;
}

declare module '@/vesk_base/router/vesk_router' {
  interface Routes {
    '/live/liveStreamPlayPage': { arg: VideoPreviewArg };
    '/live/photoView': { arg: SingleImagePreviewArg };
    '/live/photoViewGallery': { arg: PhotoGalleryArg };
  }
}

export const viewersRoutes = [
  notBuilt('/live/liveStreamPlayPage', '视频'),
  notBuilt('/live/photoView', '图片'),
  notBuilt('/live/photoViewGallery', '图片'),
];
