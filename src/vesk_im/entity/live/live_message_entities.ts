import { bool, int, list, one, optional, record, text } from '@/vesk_base/entity/record';

/** The "type" of what is said in a public live room besides texts and pictures. */
export enum LiveMessageType {
  application = 'apply-for-service',
  call = 'video-call',
  heartbeat = 'heart-beat',
  deletion = 'delete-messages',
  applicants = 'message-apply',
  queue = 'waiting-user-ids',
  connect = 'message-connect',
  coStreamers = 'message-connect-users',
  evaluation = 'evaluation',
  purchase = 'group_live_float_msg',
}

export enum ApplicationAction {
  apply = 1,
  /** By the viewer, or by the anchor. */
  withdraw = 2,
}

export enum CallAction {
  invite = 0,
  withdraw = 1,
  refuse = 2,
  accept = 4,
  hangUp = 5,
}

/** Somebody who has asked to go on the air. */
class Users extends record({ userId: text, name: text, avatar: text }) {}

/** Somebody who is on the air. */
class User extends record({
  userId: text,
  name: text,
  avatar: text,
  status: int,
  videoState: bool,
  audioState: bool,
}) {
  override toString() {
    return `User{${Object.entries(this.toJson())
      .map(([key, value]) => `${key}: ${value}`)
      .join(', ')}}`;
  }
}

/** Every custom message that a live room receives. */
export class LiveChatIMCustomDataBean extends record({
  type: text,
  action: int,
  fromGroup: text,
  messageIds: list(text),
  fileUrl: text,
  users: optional(list(() => Users)),
  /** The queue, from its head. */
  userIds: list(text),
  newComeUsers: list(text),
  /** Who is on the air with the anchor. */
  list: optional(list(() => User)),
  user: optional(one(() => User)),
}) {}

export { LiveChatIMCustomDataBean as LiveChatIMCustomData };

export class LiveChatImApplyForLianMaiBean extends record({ type: text, action: int }) {}

export class LiveChatIMCameraDataBean extends record({ type: text, action: int, cameraStatus: int }) {}

export class HeartBeatImBean extends record({ type: text, seq: int, clientTime: int, groupId: text }) {}

class LiveLookParams extends record({
  customerNickName: text,
  operationName: text,
  fullShowText: text,
}) {}

/** Tells the room that somebody is about to buy. */
export class LiveLookProductBean extends record({
  params: optional(one(() => LiveLookParams)),
  type: text,
}) {}
