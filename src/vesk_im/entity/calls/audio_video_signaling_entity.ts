import { type Field, int, record, text } from '@/vesk_base/entity/record';

export enum AudioVideoActionType {
  initiateCall = 'action_initiate_call',
  refuseCall = 'action_refuse_call',
  cancelCall = 'action_cancel_call',
}

/** Their order is that of the call server's numbers, which begin with 1. */
export enum TrcImCallType {
  audio = 'trc_imCall_audio',
  video = 'trc_imCall_video',
}

/** A name that this version does not know reads as absent. */
const oneOf = <T extends string>(names: Record<string, T>): Field<T | null> => ({
  read: value => Object.values(names).find(it => it === value) ?? null,
  write: value => value,
});

/** What two people's apps tell each other about a call. */
export class AudioVideoSignalingEntity extends record({
  userId: text,
  userName: text,
  roomId: int,
  avatarAddress: text,
  actionType: oneOf(AudioVideoActionType),
  callType: oneOf(TrcImCallType),
  type: text,
  charId: text,
  serviceId: text,
}) {
  override toJson() {
    const json = super.toJson();
    for (const key of ['actionType', 'callType']) if (json[key] === null) delete json[key];
    return json;
  }
}
