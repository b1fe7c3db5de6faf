import type { ReactNode } from 'react';

import { RouterHandler, VeskRouter } from '@/vesk_base/router/vesk_router';

/** The pages that are still to come. Their names are used as they stand, with and without a slash. */
const NOT_BUILT = {
  '/im/conversation': '消息',
  '/im/conversationService': '消息',
  '/im/conversationSearch': '搜索',
  '/im/chat': '聊天',
  '/im/chatSystem': '系统消息',
  'im/chatServeGrabOrder': '抢单通知',
  'im/chatIntentionUser': '意向用户通知',
  'im/chatCommentAndReply': '评论与回复',
  'im/chatLikeAndCollection': '获赞与收藏',
  '/im/setting': '聊天设置',
  '/im/settingService': '聊天设置',
  '/im/groupMember': '群成员',
  '/im/personalPage': '个人主页',
  '/im/chatIosFilePicker': '选择文件',
  '/im/camera': '拍摄',
  '/live/livePrivate': '视频咨询',
  'live/publiceLiveListReplayDetails': '直播回放',
  '/live/liveEndPage': '直播已结束',
  '/live/liveStreamPlayPage': '视频',
  '/live/photoView': '图片',
  '/live/photoViewGallery': '图片',
  '/im_rtc/otoAudioLaunchPage': '语音通话',
  '/im_rtc/otoAudioAnswerPage': '语音通话',
  '/im_rtc/otoVideoLaunchPage': '视频通话',
  '/im_rtc/otoVideoAnswerPage': '视频通话',
  '/im_rtc/imRtcSelectMemberPage': '选择成员',
  '/im/conversation/private': '私聊',
  '/im/conversationServiceLeft/private': '私聊',
  '/im/conversationServiceOne/private': '私聊',
  '/im/conversationServiceRight/private': '私聊',
  '/live/rollLivePage': '直播',
};

export class VeskIMRouter {
  /** `buildNotBuilt` makes the host's page for what is still to come. */
  static register(buildNotBuilt: (title: string) => ReactNode) {
    VeskRouter.define(
      Object.entries(NOT_BUILT).map(([path, title]) => ({
        path,
        handler: RouterHandler.standard(() => buildNotBuilt(title)),
      })),
    );
  }
}
