import { ask } from '@/vesk_base/api/ask';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { VeskLoading } from '@/vesk_base/widgets/loading/vesk_loading';
import { VeskWebView } from '@/vesk_webview/vesk_web_view';

import { CaseIsPublishApi, CaseQueryV2ByIdApi } from '../api/cases/case_apis';
import { ListVideo } from '../entity/cases/design_video_entity';
import { VideoEntity, type VideoGenerator, type VideoListPageArgs } from '../entity/videos/video_entity';
import { panoramaWidgets } from '../pages/cases/panorama_widgets';

/** The fields that all lists and pages of cases have in common. */
type CaseToOpen = Pick<
  ListVideo,
  | 'id'
  | 'parentType'
  | 'name'
  | 'videoUrl'
  | 'imageUrl'
  | 'braskId'
  | 'authorAvatar'
  | 'commentCount'
  | 'shareLinks'
>;

interface Options {
  /** The page the user comes from, for analytics. */
  fromPage: string;
  showComment?: boolean;
  /** The list that contains the case: a short video opens together with the other videos of the list. */
  feed?: { list: ListVideo[]; source: VideoGenerator<ListVideo> };
}

/** Opens a case on the page for its kind. */
export function openCase(it: CaseToOpen, options: Options) {
  if (it.id === null) return;
  switch (it.parentType) {
    case ListVideo.panorama:
      return openPanorama(it, it.id, options);
    case ListVideo.shortVideo:
      return void NavigatorUtils.push('/commonVideoListPage', { params: videosAround(it, it.id, options) });
    case ListVideo.imgAndContent:
      return openArticle(it.id);
  }
}

/** Loads a case by its id and opens it. The loading overlay blocks further taps meanwhile. */
export async function openCaseById(id: number, contentType: number, showComment: boolean): Promise<void> {
  if (contentType === ListVideo.imgAndContent) {
    const { success } = await VeskLoading.during(ask(new CaseIsPublishApi(), { id }));
    if (success) openArticle(id);
  } else if (contentType === ListVideo.shortVideo || contentType === ListVideo.panorama) {
    const { result } = await VeskLoading.during(ask(new CaseQueryV2ByIdApi(), { id }));
    if (result) openCase({ ...result, id, parentType: contentType }, { fromPage: '评论与回复', showComment });
  }
}

const openArticle = (caseId: number) =>
  void NavigatorUtils.push('/casePictureDetailsPage', { params: { caseId } });

function videosAround(
  it: CaseToOpen,
  id: number,
  { fromPage, showComment = false, feed }: Options,
): VideoListPageArgs {
  const videos = feed?.list.filter(other => other.parentType === ListVideo.shortVideo) ?? [];
  // While a feed reloads, the screen may show a card that is no longer in the list: its video then opens alone.
  const startIndex = videos.findIndex(other => other.id === id);
  if (feed && startIndex !== -1) {
    return {
      startIndex,
      videoGenerator: feed.source,
      videoList: feed.source.transformCommonVideoList(videos, { fromPage }),
    };
  }
  const video = new VideoEntity({
    extraService: {
      relatedGoodsService: true,
      designerService: true,
      viewService: true,
      commentService: showComment,
    },
    videoId: id,
    videoUrl: it.videoUrl ?? '',
    thumbnailImg: it.imageUrl ?? '',
    videoName: it.name ?? '',
    videoDescribe: it.name ?? '',
    commentNum: it.commentCount ?? 0,
    fromPage,
    designerAvatar: it.authorAvatar,
    braskId: it.braskId,
    shareLinks: it.shareLinks,
  });
  return { startIndex: 0, videoGenerator: null, videoList: [video] };
}

const openPanorama = (it: CaseToOpen, caseId: number, { showComment = false }: Options) =>
  void VeskWebView.enter({
    url: it.videoUrl ?? '',
    appBar: true,
    statusBar: false,
    isDarkTheme: true,
    isPanorama: true,
    panoTitle: it.name ?? '',
    caseId,
    userId: it.braskId ?? undefined,
    userImage: it.authorAvatar ?? '',
    textNum: it.commentCount ?? 0,
    showComment,
    shareDesc: '点击即可查看优秀设计案例哦～',
    shareImageUrl: it.imageUrl ?? '',
    shareLinks: it.shareLinks ?? '',
    ...panoramaWidgets({ caseId, userId: it.braskId }, it.authorAvatar),
  });
