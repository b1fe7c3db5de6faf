import type { Json, Type } from '@/vesk_base/entity/record';

import {
  CollectionNoticeEntity,
  CusMsgBaseEntity,
  CusMsgCommentAndReplyEntity,
  CusMsgGrabOrderEntity,
  CusMsgImAudioEntity,
  CusMsgImFileEntity,
  CusMsgImImgEntity,
  CusMsgImVideoEntity,
  CusMsgRoomCallEventEntity,
  LikeNoticeEntity,
} from './custom_message_entities';
import type { CustomMessage as StoredMessage, MessageNodeList } from './history_msg_res_entity';

/** A parsed custom message. Other users' apps write it, so any field may be missing or wrong. */
export type CustomMessage = Record<string, unknown>;

/** How a message is shown. `chat_row.tsx` has a view for each kind. */
export type MessageKind =
  (typeof MESSAGE_TYPES)[KnownType]['kind'] | 'withdrawn' | 'text' | 'groupTips' | 'template' | 'unknown';

interface Written {
  toJson(): Record<string, unknown>;
}

interface Description<T> {
  readonly kind: string;
  readonly record: Type<T>;
  /** Returns the record's fields from the message's "params". Not needed if they are in the message itself. */
  fields?(params: CustomMessage): object;
}

/** A message with a preview text of its own in the lists of chats. */
interface Card<T> extends Description<T> {
  line(it: T): string;
}

/** A picture, video, voice message or document. Lists of chats show its sender and its `name`. */
interface Media<T> extends Description<T> {
  readonly name: string;
  /** The platform's history has such a message either as an element with this `messageNodeEnum` ... */
  readonly node: string;
  ofNode(node: MessageNodeList): Json<T>;
  /** ... or as a custom message. `ofStored` is needed only if its keys differ from those of the record. */
  ofStored?(message: StoredMessage): Json<T>;
}

const card = <const K extends string, T>(it: Card<T> & { kind: K }) => it;
const media = <const K extends string, T>(it: Media<T> & { kind: K }) => it;
const asTheyAre = (params: CustomMessage) => params;

/** Replaces a message that the app cannot show. */
export const UNSUPPORTED = '[暂不支持的消息类型]';

const CALLS: Record<number, string> = { 1: '[语音通话]', 2: '[视频通话]' };

/**
 * The types of custom messages that the app knows, by their "type". To add one, add it here and its view in
 * `chat_row.tsx`. Messages of other types are shown as their templates say.
 */
const MESSAGE_TYPES = {
  img_message: media({
    kind: 'image',
    name: '图片',
    record: CusMsgImImgEntity,
    node: 'IMG',
    ofNode: ({ imgUrl, imgWidth, imgHeight }) => ({ fileUrl: imgUrl, width: imgWidth, height: imgHeight }),
  }),
  video_message: media({
    kind: 'video',
    name: '视频',
    record: CusMsgImVideoEntity,
    node: 'VIDEO',
    ofNode: ({ videoUrl, thumbUrl, fileSize, fileName }) => ({
      fileUrl: videoUrl,
      thumbnailUrl: thumbUrl,
      fileSize,
      fileName,
    }),
  }),
  sound_message: media({
    kind: 'sound',
    name: '语音',
    record: CusMsgImAudioEntity,
    node: 'SOUND',
    ofNode: ({ soundUrl, soundSize, soundSecond }) => ({
      soundUrl,
      fileSize: soundSize,
      soundSceond: soundSecond,
    }),
    ofStored: ({ soundUrl, soundSize, soundSceond }) => ({ soundUrl, fileSize: soundSize, soundSceond }),
  }),
  file_message: media({
    kind: 'file',
    name: '文件',
    record: CusMsgImFileEntity,
    node: 'FILE',
    ofNode: ({ fileUrl, fileSize, fileName }) => ({ fileUrl, fileSize, fileName }),
    ofStored: ({ fileUrl, fileSize, localUrl, fileName }) => ({ fileUrl, fileSize, localUrl, fileName }),
  }),
  single_room_call_action: card({
    kind: 'call',
    record: CusMsgRoomCallEventEntity,
    fields: ({ action, callType, duration }) => ({ action, type: callType, duration }),
    line: ({ type }) => CALLS[type ?? 0] ?? '',
  }),
  /** Shown in the open chat only, so no list needs a preview text. */
  group_customer_question: card({
    kind: 'questions',
    record: CusMsgBaseEntity,
    line: () => UNSUPPORTED,
  }),
  sys_serve_grabbing_orders: card({
    kind: 'template',
    record: CusMsgGrabOrderEntity,
    line: () => '您有一个待抢服务单',
  }),
  sys_case_comment: card({
    kind: 'template',
    record: CusMsgCommentAndReplyEntity,
    fields: asTheyAre,
    line: ({ nickname, content }) => `${nickname ?? ''}: ${content ?? ''}`,
  }),
  sys_receive_like_msg: card({
    kind: 'template',
    record: LikeNoticeEntity,
    fields: asTheyAre,
    line: ({ customerName, actionText }) => `${customerName ?? ''}: ${actionText}`,
  }),
  sys_receive_collection_msg: card({
    kind: 'template',
    record: CollectionNoticeEntity,
    fields: asTheyAre,
    line: ({ customerName, actionText }) => `${customerName ?? ''}: ${actionText}`,
  }),
};

export type KnownType = keyof typeof MESSAGE_TYPES;

type Known = (Card<Written> | Media<Written>) & { kind: MessageKind };

/** Returns null for a type that the app does not know; a template may describe it. */
export function describe(type: string): Known | null {
  return Object.hasOwn(MESSAGE_TYPES, type) ? MESSAGE_TYPES[type as KnownType] : null;
}

export type RecordOf<K extends KnownType> = InstanceType<(typeof MESSAGE_TYPES)[K]['record']>;

/** Creates a message of a type whose fields are in the message itself. */
export const makeMessage = <K extends KnownType>(type: K, fields: Json<RecordOf<K>>) =>
  MESSAGE_TYPES[type].record.fromJson({ ...fields, type }) as RecordOf<K>;

export const MEDIA = Object.entries<Known>(MESSAGE_TYPES).flatMap(([type, it]) =>
  'name' in it ? { type, ...it } : [],
);
