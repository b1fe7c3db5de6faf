import { bool, int, list, one, optional, real, record, text } from '@/vesk_base/entity/record';

class Debts extends record({ id: int, debtAmount: real }) {}

class Refunds extends record({ id: int, refundAmount: real }) {}

/** A private video room that a host has opened for the user. */
class Lives extends record({
  groupId: text,
  hostFaceUrl: text,
  /** The host's account at the message service. */
  hostId: text,
  hostName: text,
  jobName: text,
  liveId: int,
  roomId: int,
}) {}

/** A video room that another user has opened from a chat with this user. */
class ChatSingles extends record({
  userId: int,
  avatar: text,
  liveId: int,
  roomId: int,
  userName: text,
  /** The account at the message service. */
  tid: text,
}) {}

/** Matters that wait for the user: debts, refunds and video invitations. */
export class HomeAllTipsInfo extends record({
  debts: optional(list(() => Debts)),
  lives: optional(list(() => Lives)),
  refunds: optional(list(() => Refunds)),
  chatSingles: optional(list(() => ChatSingles)),
}) {
  /** The invitation to show: `lives[0]` or else `chatSingles[0]`, unless the user has refused it. */
  invitation(refused: ReadonlySet<number>): PrivateVideoCallEntity | null {
    const isOpen = ({ liveId }: Lives | ChatSingles) => liveId !== null && !refused.has(liveId);
    const live = this.lives?.[0];
    if (live && isOpen(live)) return { ...live, userId: null, liveId: live.liveId! };
    const chat = this.chatSingles?.[0];
    if (!chat || !isOpen(chat)) return null;
    const { roomId, liveId, tid, userName, avatar } = chat;
    return {
      groupId: null,
      hostFaceUrl: avatar,
      hostId: tid,
      hostName: userName,
      jobName: '',
      liveId: liveId!,
      roomId,
      userId: tid,
    };
  }
}

/** An invitation to a private video room. */
export interface PrivateVideoCallEntity extends Omit<Lives, 'liveId' | 'toJson'> {
  liveId: number;
  /** The caller's account for an invitation from a chat; null for one from a host. */
  userId: string | null;
}

export enum RoomCallType {
  audio = 1,
  video = 2,
}

export class RoomCall extends record({
  callerAvatar: text,
  callerId: int,
  callerName: text,
  callerTid: text,
  /** The user has already joined the call. */
  isJoining: bool,
  roomId: int,
  type: int,
  typeName: text,
}) {}

/** The call that is waiting for the user, if any. */
export class CallingEntity extends record({ roomCall: optional(one(() => RoomCall)) }) {}
