import { any, type Field, int, list, one, optional, record, text } from '@/vesk_base/entity/record';

import { MEDIA_FIELDS } from './custom_message_entities';

/** One element of a stored message. Only the fields of its kind are filled. */
export class MessageNodeList extends record({
  content: text,
  /** "TEXT", "IMG", "VIDEO", "FILE", "SOUND" or "CUSTOM". */
  messageNodeEnum: text,
  imgUrl: text,
  imgSize: int,
  soundUrl: text,
  soundSize: int,
  soundSecond: int,
  videoUrl: text,
  videoSize: int,
  /** The servers use this misspelt name. */
  vidoeSecond: int,
  thumbUrl: text,
  fileUrl: text,
  fileSize: int,
  fileName: text,
  imgWidth: int,
  imgHeight: int,
}) {}

/** The contents of a stored custom message. */
export class CustomMessage extends record({
  ...MEDIA_FIELDS,
  params: any as Field<Record<string, unknown>>,
}) {}

class UserInfo extends record({
  faceUrl: text,
  /**
   * The sender's id at the platform, 0 for the platform itself. Some rows have the id at the message service, a text.
   */
  identifier: {
    read: value => (typeof value === 'string' ? value : int.read(value)),
    write: value => value,
  } as Field<number | string>,
  nickName: text,
}) {}

/** A message of a group as the platform has stored it. */
export class HistoryMsgResEntity extends record({
  msgId: text,
  messageNodeList: optional(list(() => MessageNodeList)),
  note: text,
  sender: int,
  seq: int,
  /** The group at the message service. */
  sessionId: text,
  /** In seconds. */
  timestamp: int,
  userInfo: optional(one(() => UserInfo)),
  customMessage: optional(one(() => CustomMessage)),
}) {}
