import { bool, type Field, int, record, text } from '@/vesk_base/entity/record';

import { type MessageElemTypeEnum, messageNode } from './message_node';

export enum MessageStatusEnum {
  Sending = 1,
  SendSucc,
  SendFail,
  HasDeleted,
  LocalImported,
  LocalRevoked,
}

export class MessageEntity extends record({
  msgID: text,
  /** Seconds. */
  timestamp: int,
  sender: text,
  nickName: text,
  faceUrl: text,
  /** Set in groups. */
  groupID: text,
  /** The other person, set in one-to-one chats. */
  userID: text,
  status: int as Field<MessageStatusEnum>,
  elemType: int as Field<MessageElemTypeEnum>,
  /** Sent by the user, on whichever device. */
  self: bool,
  read: bool,
  peerRead: bool,
  /** The message's number within its chat, from 1. */
  seq: int,
  /** The message as one line of text, for the list of chats. */
  note: text,
  node: messageNode,
}) {}

/** The other person has read all messages up to `timestamp`. */
export class MessageReceiptEntity extends record({ userID: text, timestamp: int }) {}

export class MessageSendFailEntity extends record({ msgId: text, code: int, desc: text }) {}

/** Progress of a file's upload or download, in percent. */
export class MessageProgressEntity extends record({ msgId: text, progress: int }) {}
