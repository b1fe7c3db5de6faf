import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { CustomerChatGioManager } from '@/vesk_im/utils/customer_chat_gio_manager';
import { VeskIM } from '@/vesk_im/vesk_im';
import { VeskWebView } from '@/vesk_webview/vesk_web_view';

import { Global } from '../../../config/global';
import type { SpecialDetailEntity } from '../../../entity/topics/design_entities';
import { NO_SERVICE, VideoEntity } from '../../../entity/videos/video_entity';
import { askToSignIn } from '../../../utils/when_signed_in';
import type { SpecialDetailPageArg } from '../routes';
import { businessTypeOf } from '../topic_links';
import { firstOf, ShowType } from './product_preview_item';
import type { SpecialVM } from './special_vm';

/** Opens a chat about the topic: with its own adviser, or else with the customer service. */
export function consult(detail: SpecialDetailEntity | null, { name, type }: SpecialDetailPageArg) {
  const textData = `我想了解 ${name}`;
  if (!Global.isLoginUserAccount()) {
    askToSignIn('设计专题 - 详情页面');
  } else if (detail?.servicerId) {
    const start = { textData, c2cReplyApi: true };
    void VeskIM.instance.enterC2CConversation(String(detail.servicerId), detail.servicerName ?? '', start);
  } else {
    CustomerChatGioManager.immConsult({ businessType: businessTypeOf(type), serviceSource: '专题-立即咨询' });
    void VeskIM.instance.enterCustomerServiceConversation({ textData });
  }
}

/** Opens the video, the panorama or the picture of a page in the swiper. */
export function openBanner(model: SpecialVM, index: number, topicName: string) {
  const { bannerList, specialDetail } = model;
  const item = bannerList[index];
  if (!item || !specialDetail) return;
  if (item.videoUrl) playVideo(item.videoUrl, specialDetail, topicName);
  else if (item.vrUrl)
    void VeskWebView.enter({ url: item.vrUrl, appBar: true, statusBar: true, isDarkTheme: true });
  else {
    VeskIM.instance.enterPhotoPreview({
      imgList: model.getPreviewImageList(),
      index: index - firstOf(bannerList, ShowType.ImageShowType),
    });
  }
}

function playVideo(videoUrl: string, { id, name, panoThumbnail }: SpecialDetailEntity, fromPage: string) {
  const video = new VideoEntity({
    extraService: NO_SERVICE,
    videoId: id ?? -1,
    videoUrl,
    thumbnailImg: panoThumbnail ?? '',
    videoName: name ?? '',
    videoDescribe: '',
    commentNum: -1,
    fromPage,
    typeName: '设计',
  });
  void NavigatorUtils.push('/commonVideoListPage', {
    params: { startIndex: 0, videoGenerator: null, videoList: [video] },
  });
}
