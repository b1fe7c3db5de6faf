import { LogUtil } from '@/platform/log_util';
import type { Json } from '@/vesk_base/entity/record';

import {
  AudioVideoActionType,
  AudioVideoSignalingEntity,
  TrcImCallType,
} from '../../entity/calls/audio_video_signaling_entity';
import { imContext } from '../../im_context';
import { AppImClient } from '../im/app_im_client';

interface Addressed {
  invitee: string;
  roomId: number;
}

/** The caller is the signed-in user. */
interface Invitation extends Addressed {
  charId?: string | null;
  serviceId?: string | null;
}

/** Returns the invitation's id, or null if it could not be sent. */
function send(invitee: string, signal: Json<AudioVideoSignalingEntity>) {
  const data = CallSignals.entity2Joson(AudioVideoSignalingEntity.fromJson(signal));
  return AppImClient.instance.signalingManager.invite({ invitee, data }).catch(error => {
    LogUtil.e(error);
    return null;
  });
}

/** If the invitation cannot be sent, the call waits until its timeout, like an unanswered one. */
async function sendCall(callType: TrcImCallType, { invitee, ...call }: Invitation) {
  const { tid: userId, nickName: userName, faceUrl: avatarAddress } = imContext;
  const actionType = AudioVideoActionType.initiateCall;
  const id = await send(invitee, { ...call, actionType, callType, userId, userName, avatarAddress });
  if (!id) LogUtil.v(callType === TrcImCallType.audio ? '发起语音信令失败' : '发起视频通话信令失败');
  return id;
}

/** Sends the signals of a call to the other user's app. */
export class CallSignals {
  static sendCallOfAudio = (call: Invitation) => sendCall(TrcImCallType.audio, call);
  static sendCallOfVideo = (call: Invitation) => sendCall(TrcImCallType.video, call);

  static cancelCall = ({ invitee, roomId }: Addressed) =>
    send(invitee, { actionType: AudioVideoActionType.cancelCall, roomId });

  static refuseCall = ({ invitee, roomId, refuseUserId }: Addressed & { refuseUserId: string | null }) =>
    send(invitee, { actionType: AudioVideoActionType.refuseCall, userId: refuseUserId, roomId });

  static entity2Joson(entity: AudioVideoSignalingEntity) {
    entity.type = 'signaling_message';
    return JSON.stringify(entity.toJson());
  }
}
