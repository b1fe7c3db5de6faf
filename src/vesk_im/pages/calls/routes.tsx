/*
 * Registers the call pages with the router and declares the argument each one takes. Four paths
 * pair audio or video with launching or answering and share one argument type; the fifth opens the
 * choice of a group member. Each route hands its typed argument to the page component as a prop.
 */
import { route } from '@/vesk_base/router/vesk_router';

import { TrcImCallType } from '../../entity/calls/audio_video_signaling_entity';
import { CallType, RoleType } from '../../entity/calls/call_entities';
import { exampleCall } from './call_examples';
import {
  OTOAudioAnswerPage,
  OTOAudioLaunchPage,
  OTOVideoAnswerPage,
  OTOVideoLaunchPage,
} from './oto_call_page';
import { SelectMemberPage } from './select_member_page';

/**
 * The call to show. Open its page with `enterLaunchPage` or `enterAnswerPage`, which make it the current call first.
 */
export interface ImRtcOTOCallArg {
  /**
   * For a call from the member selection, this room is already reserved when the page opens.
   */
  roomId: number;
  otherId: string;
  otherName: string | null;
  otherFaceUrl: string | null;
  /** `charId` and `serviceId` are for analytics only. */
  charId?: string | null;
  /**
   * The member selection fills this with the `id` of the user's own entry, not the callee's.
   */
  serviceId?: string | null;
}

export interface ImRtcSelectMemberArg {
  /**
   * Sent as the group when the members are loaded. The `groupId` below goes with the room
   * reservation instead.
   */
  id: number | null;
  trcImCallType: TrcImCallType;
  groupId: string | null;
  /**
   * Without it, the call gets neither `charId` nor `serviceId`.
   */
  gioCharId: string | null;
}

/**
 * Declaration merging adds these paths to the router's own `Routes`, so a new page needs its path
 * both here and in `callsRoutes`.
 */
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
  route('/im_rtc/otoAudioLaunchPage', arg => <OTOAudioLaunchPage imRtcOTOCallArg={arg} />, {
    example: () => exampleCall(CallType.AudioType, RoleType.Launch),
  }),
  route('/im_rtc/otoAudioAnswerPage', arg => <OTOAudioAnswerPage imRtcOTOCallArg={arg} />, {
    example: () => exampleCall(CallType.AudioType, RoleType.Answer),
  }),
  route('/im_rtc/otoVideoLaunchPage', arg => <OTOVideoLaunchPage imRtcOTOCallArg={arg} />, {
    example: () => exampleCall(CallType.VideoType, RoleType.Launch),
  }),
  route('/im_rtc/otoVideoAnswerPage', arg => <OTOVideoAnswerPage imRtcOTOCallArg={arg} />, {
    example: () => exampleCall(CallType.VideoType, RoleType.Answer),
  }),
  route('/im_rtc/imRtcSelectMemberPage', arg => <SelectMemberPage arg={arg} />, {
    // The same sample group as in the view model's test.
    example: () => ({
      id: 501,
      groupId: 'trv_5001_1_6',
      trcImCallType: TrcImCallType.audio,
      gioCharId: null,
    }),
  }),
];
