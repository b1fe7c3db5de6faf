import { notBuilt } from '@/vesk_base/router/not_built';

import type { VideoListPageArgs } from '../../entity/videos/video_entity';

declare module '@/vesk_base/router/vesk_router' {
  interface Routes {
    '/commonVideoListPage': { arg: VideoListPageArgs };
  }
}

export const videosRoutes = [notBuilt('/commonVideoListPage', '视频')];
