import { bool, type Field, int, list, one, record, text } from '@/vesk_base/entity/record';

import { MessageEntity } from './message_entity';

export enum ConversationTypeEnum {
  C2C = 1,
  Group,
}

/** A chat as an entry in the list of chats. */
export class ConversationEntity extends record({
  /** "c2c_" + the user's id, or "group_" + the group's id. */
  conversationID: text,
  type: int as Field<ConversationTypeEnum>,
  userID: text,
  groupID: text,
  showName: text,
  faceUrl: text,
  recvOpt: int,
  groupType: text,
  unreadCount: int,
  lastMessage: one(() => MessageEntity),
  draftText: text,
  /** Seconds. */
  draftTimestamp: int,
}) {}

export class ConversationPageEntity extends record({
  nextSeq: int,
  finished: bool,
  conversationList: list(() => ConversationEntity),
}) {}
