import { type Field, int, record, text } from '@/vesk_base/entity/record';

export enum AudioVideoActionType {
  initiateCall = 'action_initiate_call',
  refuseCall = 'action_refuse_call',
  cancelCall = 'action_cancel_call',
}

/** The call server numbers these types from 1, in this order. */
export enum TrcImCallType {
  audio = 'trc_imCall_audio',
  video = 'trc_imCall_video',
}

/** Reads a value that this version of the app does not know as null. */
const oneOf = <T extends string>(names: Record<string, T>): Field<T | null> => ({
  read: value => Object.values(names).find(it => it === value) ?? null,
  write: value => value,
});

/** The signal about a call that the apps of the two users exchange. */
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
