import { type MessageEntity, MessageStatusEnum } from '@/easy_im/entity/message_entity';
import { ImageMessageNode, MessageElemTypeEnum as ElemType } from '@/easy_im/entity/message_node';

import { describe, type KnownType, MEDIA, type MessageKind } from '../../../entity/chat/message_types';
import { CustomMessageUtil } from '../../../utils/custom_message_util';
import { mediaOf } from './message_media';

const ELEMENT_KINDS = new Map<ElemType | null, MessageKind>([
  [ElemType.Text, 'text'],
  [ElemType.Image, 'image'],
  [ElemType.Video, 'video'],
  [ElemType.Sound, 'sound'],
  [ElemType.GroupTips, 'groupTips'],
]);

/** Null for a message that is not shown: deleted, or custom with unreadable content. */
export function kindOf(message: MessageEntity): MessageKind | null {
  if (message.status === MessageStatusEnum.HasDeleted) return null;
  if (message.status === MessageStatusEnum.LocalRevoked) return 'withdrawn';
  if (message.elemType !== ElemType.Custom) return ELEMENT_KINDS.get(message.elemType) ?? 'unknown';
  const content = CustomMessageUtil.read(message);
  return content && (describe(CustomMessageUtil.getCustomMessageType(content))?.kind ?? 'template');
}

const urlOf = (message: MessageEntity, type: KnownType) =>
  CustomMessageUtil.read(message)?.type === type ? (mediaOf(message).url ?? null) : null;

export const getImgUrl = (message: MessageEntity) =>
  message.node instanceof ImageMessageNode ? (mediaOf(message).url ?? null) : urlOf(message, 'img_message');

export const getVideoUrl = (message: MessageEntity) => urlOf(message, 'video_message');

/** The Chinese name of a kind, for summaries and analytics; null for cards. */
export const nameOfKind = (kind: MessageKind | null) =>
  kind === 'text' ? '文本' : (MEDIA.find(it => it.kind === kind)?.name ?? null);
