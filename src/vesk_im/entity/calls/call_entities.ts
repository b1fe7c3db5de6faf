import { record, text } from '@/vesk_base/entity/record';

import { MEMBER_FIELDS } from '../group_member_entities';

export enum CallType {
  AudioType = 'CallType.AudioType',
  VideoType = 'CallType.VideoType',
}

export enum RoleType {
  /** The caller. */
  Launch = 'RoleType.Launch',
  Answer = 'RoleType.Answer',
}

export enum ConnectType {
  /** The phone is ringing. */
  Waiting = 'ConnectType.Waiting',
  /** Despite its name: both users are connected, and the duration is counted. */
  Connecting = 'ConnectType.Connecting',
  Rejected = 'ConnectType.Rejected',
  HangUp = 'ConnectType.HangUp',
  OverTime = 'ConnectType.OverTime',
}

/** The actions that both sides report to the call server, and that its records contain. */
export enum RtcActionType {
  CANCEL = 1,
  TIMEOUT = 2,
  JOIN = 3,
  HangUp = 4,
  REFUSE = 5,
  /** The app never reports this action. It occurs only in the server's records of calls. */
  BUSY = 6,
}

/** The server answers with this room number if one of the two users is in another call. */
export const BUSY_ROOM = -1;

/** One of the two users in a call. */
export class RtcMemberEntity {
  isVideoAvailable = false;
  /** The id of the native view that currently shows the member. */
  viewId: number | null = null;

  constructor(
    readonly userId: string,
    readonly name: string | null = null,
    readonly faceUrl: string | null = null,
  ) {}
}

/** A group member who can be selected for a call. */
export class SelectMemberResEntity extends record({
  ...MEMBER_FIELDS,
  nickName: text,
  personName: text,
}) {
  isSelected = false;
}
