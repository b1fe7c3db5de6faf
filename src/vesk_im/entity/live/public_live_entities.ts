import { int, record, text } from '@/vesk_base/entity/record';

/** The kinds of messages that a room's history tells of. */
export const msgTypeText = 1;
export const msgTypeImg = 2;

/** A message that was written in a public live room before the user came. */
export class PublicLiveChatHistoryEntity extends record({
  /** For a picture its address. */
  content: text,
  fromUserAvatar: text,
  fromUserId: int,
  fromUserName: text,
  seq: int,
  type: int,
  fromAnchorId: text,
}) {}
