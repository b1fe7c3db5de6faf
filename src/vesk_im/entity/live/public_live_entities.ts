import { int, record, text } from '@/vesk_base/entity/record';

/** The types of the messages in a room's history. */
export const msgTypeText = 1;
export const msgTypeImg = 2;

/** A message that was written in a public live room before the user entered. */
export class PublicLiveChatHistoryEntity extends record({
  /** The text, or the URL of a picture. */
  content: text,
  fromUserAvatar: text,
  fromUserId: int,
  fromUserName: text,
  seq: int,
  type: int,
  fromAnchorId: text,
}) {}
