import { LogUtil } from '@/platform/log_util';
import type { Json } from '@/vesk_base/entity/record';

import {
  AudioVideoActionType,
  AudioVideoSignalingEntity,
  TrcImCallType,
} from '../../entity/calls/audio_video_signaling_entity';
import { imContext } from '../../im_context';
import { OTOCallViewModel } from '../../pages/calls/oto_call_view_model';
import { VeskIM } from '../../vesk_im';
import { AppImClient } from '../im/app_im_client';
import { IMRtcManager } from './im_rtc_manager';

interface Addressed {
  invitee: string;
  roomId: number;
}

/** The caller is the signed-in user. */
interface Invitation extends Addressed {
  charId?: string | null;
  serviceId?: string | null;
}

/** Answers the invitation's id; one that is lost has none. */
function send(invitee: string, signal: Json<AudioVideoSignalingEntity>) {
  const data = ImSignalingUtils.entity2Joson(AudioVideoSignalingEntity.fromJson(signal));
  return AppImClient.instance.signalingManager.invite({ invitee, data }).catch(error => {
    LogUtil.e(error);
    return null;
  });
}

/** A call whose invitation is lost ends like one that is not answered. */
async function sendCall(callType: TrcImCallType, { invitee, ...call }: Invitation) {
  const { tid: userId, nickName: userName, faceUrl: avatarAddress } = imContext;
  const actionType = AudioVideoActionType.initiateCall;
  const id = await send(invitee, { ...call, actionType, callType, userId, userName, avatarAddress });
  if (!id) LogUtil.v(callType === TrcImCallType.audio ? '发起语音信令失败' : '发起视频通话信令失败');
  return id;
}

/** The signals by which two people's apps begin a call, or do without. */
export class ImSignalingUtils {
  static sendCallOfAudio = (call: Invitation) => sendCall(TrcImCallType.audio, call);
  static sendCallOfVideo = (call: Invitation) => sendCall(TrcImCallType.video, call);

  static cancelCall = ({ invitee, roomId }: Addressed) =>
    send(invitee, { actionType: AudioVideoActionType.cancelCall, roomId });

  static refuseCall = ({ invitee, roomId, refuseUserId }: Addressed & { refuseUserId: string | null }) =>
    send(invitee, { actionType: AudioVideoActionType.refuseCall, userId: refuseUserId, roomId });

  static entity2Joson(entity: AudioVideoSignalingEntity) {
    entity.type = 'signaling_message';
    return JSON.stringify(entity);
  }

  /** Lets the phone ring, unless the user is in a call already. */
  static async handlerReceiveCallPage(signal: AudioVideoSignalingEntity): Promise<void> {
    const { actionType, callType, roomId, userId, userName, avatarAddress, charId, serviceId } = signal;
    if (actionType !== AudioVideoActionType.initiateCall || roomId === null || roomId <= 0 || !userId) return;
    const manager = IMRtcManager.instance;
    const model = OTOCallViewModel.instance;
    // Who dials again at once would meet the last words of his own call, and ring in vain.
    if (model.hasEnded && manager.roomId !== roomId) model.destroyInstance();
    if (manager.isCalling) return LogUtil.v('房间已存在,不会弹起新的呼叫页面');
    const call = {
      roomId,
      otherId: userId,
      otherName: userName,
      otherFaceUrl: avatarAddress,
      charId,
      serviceId,
    };
    if (callType === TrcImCallType.audio) await VeskIM.instance.enterOTOAudioAnswerPage(call);
    else await VeskIM.instance.enterOTOVideoAnswerPage(call);
  }
}
