import { type MessageEntity, MessageStatusEnum } from '@/easy_im/entity/message_entity';
import { ImageMessageNode, MessageElemTypeEnum as ElemType } from '@/easy_im/entity/message_node';

import { CustomMessageUtil } from '../../../utils/custom_message_util';
import { mediaOf } from './message_media';

/** What a message is to its reader, whichever way it has travelled. */
export type MessageKind =
  | 'withdrawn'
  | 'text'
  | 'image'
  | 'video'
  | 'sound'
  | 'file'
  | 'groupTips'
  | 'call'
  | 'questions'
  | 'template'
  | 'unknown';

const ELEMENT_KINDS = new Map<ElemType | null, MessageKind>([
  [ElemType.Text, 'text'],
  [ElemType.Image, 'image'],
  [ElemType.Video, 'video'],
  [ElemType.Sound, 'sound'],
  [ElemType.GroupTips, 'groupTips'],
]);

const CUSTOM_KINDS = new Map<unknown, MessageKind>([
  ['img_message', 'image'],
  ['video_message', 'video'],
  ['sound_message', 'sound'],
  ['file_message', 'file'],
  ['single_room_call_action', 'call'],
  ['group_customer_question', 'questions'],
]);

/** Null for a message that takes no room: a deleted one, or a custom one that cannot be read. */
export function kindOf(message: MessageEntity): MessageKind | null {
  if (message.status === MessageStatusEnum.HasDeleted) return null;
  if (message.status === MessageStatusEnum.LocalRevoked) return 'withdrawn';
  if (message.elemType !== ElemType.Custom) return ELEMENT_KINDS.get(message.elemType) ?? 'unknown';
  const content = CustomMessageUtil.read(message);
  return content && (CUSTOM_KINDS.get(content.type) ?? 'template');
}

const urlOf = (message: MessageEntity, type: string) =>
  CustomMessageUtil.read(message)?.type === type ? (mediaOf(message).url ?? null) : null;

export const getImgUrl = (message: MessageEntity) =>
  message.node instanceof ImageMessageNode ? (mediaOf(message).url ?? null) : urlOf(message, 'img_message');

export const getVideoUrl = (message: MessageEntity) => urlOf(message, 'video_message');

const NAMES: Partial<Record<MessageKind, string>> = {
  text: '文本',
  image: '图片',
  video: '视频',
  sound: '语音',
  file: '文件',
};

/** What people call such a message; none for cards. */
export const nameOfKind = (kind: MessageKind | null) => (kind && NAMES[kind]) ?? null;
