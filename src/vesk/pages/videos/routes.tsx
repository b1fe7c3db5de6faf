/*
 * Registers the video pager under its path and adds the type of its arguments to the router's
 * `Routes` by declaration merging.
 */
import { route } from '@/vesk_base/router/vesk_router';

import type { VideoListPageArgs } from '../../entity/videos/video_entity';
import { HomeFrameViewModel } from '../home/home_frame_view_model';
import { VideoListPage } from './video_list_page';

declare module '@/vesk_base/router/vesk_router' {
  interface Routes {
    '/commonVideoListPage': { arg: VideoListPageArgs };
  }
}

/**
 * The example loads page 1 and passes its generator on, so the opened pager can load further
 * pages.
 */
export const videosRoutes = [
  route('/commonVideoListPage', args => <VideoListPage args={args} />, {
    example: async () => {
      const videoGenerator = new HomeFrameViewModel();
      const { list: videoList } = await videoGenerator.loadMoreVideo(0, 1);
      return { startIndex: 0, videoGenerator, videoList };
    },
  }),
];
