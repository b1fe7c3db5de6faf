import { bool, int, list, one, optional, record, text } from '@/vesk_base/entity/record';

/** The "type" of the custom messages in a public live room. */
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
  /** The viewer has left the queue, or the anchor has removed the viewer from it. */
  withdraw = 2,
}

export enum CallAction {
  invite = 0,
  withdraw = 1,
  refuse = 2,
  accept = 4,
  hangUp = 5,
}

/** A user who has asked to co-stream. */
class Users extends record({ userId: text, name: text, avatar: text }) {}

/** A user who is co-streaming. */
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

/** The fields of all custom messages that a live room receives. */
export class LiveChatIMCustomDataBean extends record({
  type: text,
  action: int,
  fromGroup: text,
  messageIds: list(text),
  fileUrl: text,
  users: optional(list(() => Users)),
  /** The ids of the users in the queue, in their order. */
  userIds: list(text),
  newComeUsers: list(text),
  /** The users who are co-streaming with the anchor. */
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

/** Tells the room that a viewer is about to buy something. */
export class LiveLookProductBean extends record({
  params: optional(one(() => LiveLookParams)),
  type: text,
}) {}
