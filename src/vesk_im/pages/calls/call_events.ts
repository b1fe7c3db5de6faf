import type { Unsubscribe } from '@/platform/emitter';
import { VeskApplication } from '@/vesk_base/vesk_application';

import { AudioVideoActionType } from '../../entity/calls/audio_video_signaling_entity';
import { RtcActionType } from '../../entity/calls/call_entities';
import { AudioVideoSignalingEvent } from '../../event/audio_video_signaling_event';
import { ImAudioVideoCallEvent } from '../../event/im_audio_video_call_event';
import {
  CurrentUserEnterRoomEvent,
  RemoteUserEnterRoomEvent,
  UserAudioAvailableEvent,
} from '../../event/rtc_events';
import { IMRtcManager } from '../../utils/rtc/im_rtc_manager';
import { ImSignalingUtils } from '../../utils/rtc/im_signaling_utils';
import { OTOCallViewModel } from './oto_call_view_model';

function onSignal({ entity, inviter }: AudioVideoSignalingEvent) {
  const { actionType, userId, roomId } = entity;
  if (actionType !== AudioVideoActionType.cancelCall && inviter !== userId) return;
  void ImSignalingUtils.handlerReceiveCallPage(entity);

  const manager = IMRtcManager.instance;
  if (inviter !== manager.otherEntity?.userId || roomId !== manager.roomId) return;
  const model = OTOCallViewModel.instance;
  if (actionType === AudioVideoActionType.refuseCall && model.isCaller) model.rejectedCall();
  if (actionType === AudioVideoActionType.cancelCall && !model.isCaller) model.canceledCall();
}

function onRecord(event: ImAudioVideoCallEvent) {
  const model = OTOCallViewModel.instance;
  if (event.action === RtcActionType.BUSY && event.isOfCurrentCall && model.isCaller) {
    model.otherBusy();
    model.endCalling();
  } else if (event.getActionOfEndCall) model.endCalling();
}

/** Handles the events of calls while the user is signed in, also when a floating window replaces the call's page. */
export function listenToCallEvents(): Unsubscribe {
  const bus = VeskApplication.eventBus;
  const stops = [
    bus.on(AudioVideoSignalingEvent, onSignal),
    bus.on(ImAudioVideoCallEvent, onRecord),
    bus.on(CurrentUserEnterRoomEvent, () => OTOCallViewModel.instance.onEntered('self')),
    bus.on(RemoteUserEnterRoomEvent, () => OTOCallViewModel.instance.onEntered('other')),
    bus.on(UserAudioAvailableEvent, it =>
      OTOCallViewModel.instance.muteRemoteAudio(it.userId, !it.available),
    ),
  ];
  return () => stops.forEach(stop => stop());
}
