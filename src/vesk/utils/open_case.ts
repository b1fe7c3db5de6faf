import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskLoading } from '@/vesk_base/widgets/vesk_loading';
import { VeskWebView } from '@/vesk_webview/vesk_web_view';
import type { HttpData } from '@/wexa_http/http_data';

import { CaseIsPublishApi, CaseQueryV2ByIdApi } from '../api/case_apis';
import type { CaseDetailsEntity } from '../entity/case_entities';
import { ListVideo } from '../entity/design_video_entity';
import { VideoEntity, type VideoListPageArgs } from '../entity/video_entity';

const FROM_PAGE = '评论与回复';
const SHARE_TEXT = '点击即可查看优秀设计案例哦～';

/** Opens a case whose kind is known, and no more of it. */
export async function openCase(caseId: number, contentType: number, showComment: boolean): Promise<void> {
  if (contentType === ListVideo.imgAndContent) {
    const { success } = await ask(new CaseIsPublishApi().start({ id: caseId }));
    if (success) void NavigatorUtils.push('/casePictureDetailsPage', { params: { caseId } });
    return;
  }
  const open = { [ListVideo.shortVideo]: openVideo, [ListVideo.panorama]: openPanorama }[contentType];
  if (!open) return;
  const { result } = await ask(new CaseQueryV2ByIdApi().start({ id: caseId }));
  if (result) open(result, caseId, showComment);
}

/** While the server thinks, nothing else can be opened; the user reads why it refuses. */
async function ask<T>(call: Promise<HttpData<T>>): Promise<HttpData<T>> {
  const hideLoading = VeskLoading.show();
  const reply = await call;
  hideLoading();
  if (!reply.success) ToastUtil.showNegativeToast(reply.message);
  return reply;
}

function openVideo(it: CaseDetailsEntity, caseId: number, commentService: boolean) {
  const video = new VideoEntity({
    extraService: { relatedGoodsService: true, designerService: true, viewService: true, commentService },
    videoId: it.id ?? caseId,
    videoUrl: it.videoUrl ?? '',
    thumbnailImg: it.imageUrl ?? '',
    videoName: it.name ?? '',
    videoDescribe: it.name ?? '',
    commentNum: it.commentCount ?? 0,
    fromPage: FROM_PAGE,
    designerAvatar: it.authorAvatar,
    braskId: it.braskId,
    shareLinks: it.shareLinks,
  });
  const params: VideoListPageArgs = { startIndex: 0, videoGenerator: null, videoList: [video] };
  void NavigatorUtils.push('/commonVideoListPage', { params });
}

const openPanorama = (it: CaseDetailsEntity, caseId: number, showComment: boolean) =>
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
    shareDesc: SHARE_TEXT,
    shareImageUrl: it.imageUrl ?? '',
    shareLinks: it.shareLinks ?? '',
  });
