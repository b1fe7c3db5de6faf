import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { VeskWebView } from '@/vesk_webview/vesk_web_view';

import { ListVideo } from '../../entity/design_video_entity';
import type { VideoGenerator, VideoListPageArgs } from '../../entity/video_entity';
import type { CaseDetailsArg } from '../../router/route_args';

/** Opens a case of a waterfall; short videos come with the others around them. */
export function openCase(video: ListVideo, list: ListVideo[], source: VideoGenerator<ListVideo>) {
  switch (video.parentType) {
    case ListVideo.panorama:
      return void VeskWebView.enter({
        url: video.videoUrl ?? '',
        appBar: true,
        statusBar: false,
        isDarkTheme: true,
        isPanorama: true,
        caseId: video.id ?? undefined,
        userId: video.braskId ?? undefined,
        userImage: video.authorAvatar ?? '',
        textNum: video.commentCount ?? 0,
        showComment: false,
        panoTitle: video.name ?? '',
        shareDesc: '点击即可查看优秀设计案例哦～',
        shareImageUrl: video.imageUrl ?? '',
        shareLinks: video.shareLinks ?? '',
      });
    case ListVideo.shortVideo: {
      const videos = list.filter(it => it.parentType === ListVideo.shortVideo);
      const params: VideoListPageArgs = {
        startIndex: videos.indexOf(video),
        videoGenerator: source,
        videoList: source.transformCommonVideoList(videos, { fromPage: '首页' }),
      };
      return void NavigatorUtils.push('/commonVideoListPage', { params });
    }
    case ListVideo.imgAndContent: {
      if (video.id === null) return;
      const params: CaseDetailsArg = { caseId: video.id };
      return void NavigatorUtils.push('/casePictureDetailsPage', { params });
    }
  }
}
