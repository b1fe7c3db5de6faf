import { route } from '@/vesk_base/router/vesk_router';

import { imContext } from '../../im_context';
import { LiveStreamPlayPage } from './live_stream_play_page';
import { PhotoViewGalleryScreen } from './photo_view_gallery_screen';
import { PhotoViewWidget } from './photo_view_widget';

export interface VideoPreviewArg {
  url: string;
}

export interface SingleImagePreviewArg {
  /** A URL, or the path of a file. */
  pictureUrl: string;
}

export interface PhotoGalleryArg {
  imgList: string[];
  index: number;
}

declare module '@/vesk_base/router/vesk_router' {
  interface Routes {
    '/live/liveStreamPlayPage': { arg: VideoPreviewArg };
    '/live/photoView': { arg: SingleImagePreviewArg };
    '/live/photoViewGallery': { arg: PhotoGalleryArg };
  }
}

const stored = (path: string) =>
  `${new URL(imContext.apiUrl).protocol}//${imContext.mediaHost}/storage/${path}`;

export const viewersRoutes = [
  route('/live/liveStreamPlayPage', arg => <LiveStreamPlayPage arg={arg} />, {
    example: () => ({ url: stored('videos/site_visit.mp4') }),
  }),
  route('/live/photoView', arg => <PhotoViewWidget arg={arg} />, {
    example: () => ({ pictureUrl: stored('cases/living_room_cream.webp') }),
  }),
  route('/live/photoViewGallery', arg => <PhotoViewGalleryScreen arg={arg} />, {
    example: () => ({
      imgList: [
        'living_room_cream',
        'kitchen_modern_wide',
        'bedroom_japandi',
        'study_nordic',
        'bathroom_wabi',
      ].map(it => stored(`cases/${it}.webp`)),
      index: 2,
    }),
  }),
];
