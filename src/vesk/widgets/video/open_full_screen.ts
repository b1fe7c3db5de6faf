import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';

import { VideoEntity } from '../../entity/videos/video_entity';

export const FULL_SCREEN = '/commonVideoListPage';

/** Opens a video on its own page; resolves when that page has closed. */
export const openFullScreen = (url: string) =>
  NavigatorUtils.push(FULL_SCREEN, {
    params: { startIndex: 0, videoGenerator: null, videoList: [VideoEntity.singleVideo(url)], pageSize: 10 },
  });
