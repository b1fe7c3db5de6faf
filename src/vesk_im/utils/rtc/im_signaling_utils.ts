import { LogUtil } from '@/platform/log_util';

import {
  AudioVideoActionType,
  type AudioVideoSignalingEntity,
  TrcImCallType,
} from '../../entity/calls/audio_video_signaling_entity';
import { CallType } from '../../entity/calls/call_entities';
import { enterAnswerPage } from '../../pages/calls/call_entries';
import { OTOCallViewModel } from '../../pages/calls/oto_call_view_model';
import { CallSignals } from './call_signals';
import { IMRtcManager } from './im_rtc_manager';

/** Sends and receives the signals of calls. */
export class ImSignalingUtils extends CallSignals {
  /** Shows an incoming call, unless the user is in another one. */
  static async handlerReceiveCallPage(signal: AudioVideoSignalingEntity): Promise<void> {
    const { actionType, callType, roomId, userId, userName, avatarAddress, charId, serviceId } = signal;
    if (actionType !== AudioVideoActionType.initiateCall || roomId === null || roomId <= 0 || !userId) return;
    const manager = IMRtcManager.instance;
    const model = OTOCallViewModel.instance;
    if (model.hasLeft(roomId)) return;
    // The last call has ended, but its reason is still shown. Without this, an immediate second call would be ignored.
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
    await enterAnswerPage(callType === TrcImCallType.audio ? CallType.AudioType : CallType.VideoType, call);
  }
}
