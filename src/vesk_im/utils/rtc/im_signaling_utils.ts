import { LogUtil } from '@/platform/log_util';
import { VeskApplication } from '@/vesk_base/vesk_application';

import {
  AudioVideoActionType,
  AudioVideoSignalingEntity,
  TrcImCallType,
} from '../../entity/audio_video_signaling_entity';
import { imContext } from '../../im_context';
import { VeskIM } from '../../vesk_im';
import { AppImClient } from '../im/app_im_client';

/** The caller is the signed-in user. */
interface Invitation {
  invitee: string;
  roomId: number;
  charId?: string | null;
  serviceId?: string | null;
}

/** The signals by which two people's apps begin a call. */
export class ImSignalingUtils {
  /** The page of a call is on its way. */
  private static isRinging = false;

  /** A call lasts for as long as its page is open. */
  static get isCalling() {
    return VeskApplication.routeObserver.routes.some(it => it.settings.name.startsWith('/im_rtc/oto'));
  }

  static sendCallOfAudio = (call: Invitation) => ImSignalingUtils.sendCall(TrcImCallType.audio, call);
  static sendCallOfVideo = (call: Invitation) => ImSignalingUtils.sendCall(TrcImCallType.video, call);

  /** Answers the invitation's id. One that is lost has none, and ends like one that is not answered. */
  private static async sendCall(callType: TrcImCallType, { invitee, ...call }: Invitation) {
    const { tid, nickName, faceUrl } = imContext;
    const signal = AudioVideoSignalingEntity.fromJson({
      ...call,
      callType,
      userId: tid,
      userName: nickName,
      avatarAddress: faceUrl,
      actionType: AudioVideoActionType.initiateCall,
      type: 'signaling_message',
    });
    return AppImClient.instance.signalingManager
      .invite({ invitee, data: JSON.stringify(signal) })
      .catch(error => {
 LogUtil.e(error);
 return null;
});
  }

  /** Lets the phone ring, unless the user is in a call already. */
  static async handlerReceiveCallPage(signal: AudioVideoSignalingEntity): Promise<void> {
    const { actionType, callType, roomId, userId, userName, avatarAddress, charId, serviceId } = signal;
    if (actionType !== AudioVideoActionType.initiateCall || roomId === null || userId === null) return;
    if (ImSignalingUtils.isRinging || ImSignalingUtils.isCalling)
      return LogUtil.v('房间已存在,不会弹起新的呼叫页面');
    const call = {
      roomId,
      otherId: userId,
      otherName: userName,
      otherFaceUrl: avatarAddress,
      charId,
      serviceId,
    };
    ImSignalingUtils.isRinging = true;
    try {
      if (callType === TrcImCallType.audio) await VeskIM.instance.enterOTOAudioAnswerPage(call);
      else await VeskIM.instance.enterOTOVideoAnswerPage(call);
    } finally {
      ImSignalingUtils.isRinging = false;
    }
  }
}
