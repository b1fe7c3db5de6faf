import { notBuilt } from '@/vesk_base/router/not_built';

export interface ImRtcOTOCallArg {
  roomId: number;
  otherId: string;
  otherName: string | null;
  otherFaceUrl: string | null;
  /** For the analytics, as is `serviceId`. */
  charId?: string | null;
  serviceId?: string | null;
}

export interface ImRtcSelectMemberArg {
  id: number | null;
  trcImCallType: string;
  groupId: string | null;
  gioCharId: string | null;
}

declare module '@/vesk_base/router/vesk_router' {
  interface Routes {
    '/im_rtc/otoAudioLaunchPage': { arg: ImRtcOTOCallArg };
    '/im_rtc/otoAudioAnswerPage': { arg: ImRtcOTOCallArg };
    '/im_rtc/otoVideoLaunchPage': { arg: ImRtcOTOCallArg };
    '/im_rtc/otoVideoAnswerPage': { arg: ImRtcOTOCallArg };
    '/im_rtc/imRtcSelectMemberPage': { arg: ImRtcSelectMemberArg };
  }
}

export const callsRoutes = [
  notBuilt('/im_rtc/otoAudioLaunchPage', '语音通话'),
  notBuilt('/im_rtc/otoAudioAnswerPage', '语音通话'),
  notBuilt('/im_rtc/otoVideoLaunchPage', '视频通话'),
  notBuilt('/im_rtc/otoVideoAnswerPage', '视频通话'),
  notBuilt('/im_rtc/imRtcSelectMemberPage', '选择成员'),
];
