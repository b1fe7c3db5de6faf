import { record, text } from '@/vesk_base/entity/record';

import { MEMBER_FIELDS } from '../group_member_entities';

export enum CallType {
  AudioType = 'CallType.AudioType',
  VideoType = 'CallType.VideoType',
}

export enum RoleType {
  /** Who calls. */
  Launch = 'RoleType.Launch',
  Answer = 'RoleType.Answer',
}

export enum ConnectType {
  /** It rings. */
  Waiting = 'ConnectType.Waiting',
  /** Both are in the room and the clock runs. */
  Connecting = 'ConnectType.Connecting',
  Rejected = 'ConnectType.Rejected',
  HangUp = 'ConnectType.HangUp',
  OverTime = 'ConnectType.OverTime',
}

/** What the two sides report to the call server, and what its records say. */
export enum RtcActionType {
  CANCEL = 1,
  TIMEOUT = 2,
  JOIN = 3,
  HangUp = 4,
  REFUSE = 5,
  /** In records only. */
  BUSY = 6,
}

/** The server's room when one of the two is in a call already. */
export const BUSY_ROOM = -1;

/** One of the two in a call. */
export class RtcMemberEntity {
  isVideoAvailable = false;
  /** The view that shows the member now. */
  viewId: number | null = null;

  constructor(
    readonly userId: string,
    readonly name: string | null = null,
    readonly faceUrl: string | null = null,
  ) {}
}

/** A member of a group, as somebody who can be called. */
export class SelectMemberResEntity extends record({
  ...MEMBER_FIELDS,
  nickName: text,
  personName: text,
}) {
  isSelected = false;
}
