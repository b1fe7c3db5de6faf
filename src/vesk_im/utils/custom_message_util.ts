import type { MessageEntity } from '@/easy_im/entity/message_entity';
import { CustomMessageNode } from '@/easy_im/entity/message_node';
import { LogUtil } from '@/platform/log_util';
import { anyText, type Type } from '@/vesk_base/entity/record';

import {
  CusMsgBaseEntity,
  CusMsgCommentAndReplyEntity,
  CusMsgGrabOrderEntity,
  CusMsgImAudioEntity,
  CusMsgImFileEntity,
  CusMsgImImgEntity,
  CusMsgImVideoEntity,
  CusMsgLikeAndCollectionEntity,
} from '../entity/chat/custom_message_entities';
import { VeskIMMsgTemplateApplication } from '../vesk_im_msg_template_application';
import { CusTemplateMsgParseUtil } from './cus_template_msg_parse_util';

/** A decoded custom message. Peers write it, so nothing about it is sure. */
export type CustomMessage = Record<string, unknown>;

type MediaMessage = CusMsgImImgEntity | CusMsgImVideoEntity | CusMsgImAudioEntity | CusMsgImFileEntity;

const UNSUPPORTED = '[暂不支持的消息类型]';

const RECORDS: Record<string, Type<MediaMessage | CusMsgGrabOrderEntity>> = {
  file_message: CusMsgImFileEntity,
  img_message: CusMsgImImgEntity,
  video_message: CusMsgImVideoEntity,
  sound_message: CusMsgImAudioEntity,
  sys_serve_grabbing_orders: CusMsgGrabOrderEntity,
};

const CALL_KINDS: Record<number, string> = { 1: '[语音通话]', 2: '[视频通话]' };

/** `String` alone throws on an object whose "toString" a peer has chosen. */
const textOf = (value: unknown) => (value === undefined || value === null ? '' : anyText.read(value));

const contentText = ({ content }: CustomMessage) => textOf(content);

const likeText = (type: number) => (message: CustomMessage) => {
  const notice = Object.assign(CusMsgLikeAndCollectionEntity.fromJson(message.params), { type });
  return `${notice.customerName ?? ''}: ${notice.actionText}`;
};

/** The messages that need no template for their one line. */
const TEXTS: Record<string, (message: CustomMessage) => string> = {
  file_message: contentText,
  img_message: contentText,
  video_message: contentText,
  sound_message: contentText,
  sys_serve_grabbing_orders: () => '您有一个待抢服务单',
  single_room_call_action: message => CALL_KINDS[Number(paramsOf(message)?.callType)] ?? '',
  sys_case_comment(message) {
    const { nickname, content } = CusMsgCommentAndReplyEntity.fromJson(message.params);
    return `${nickname ?? ''}: ${content ?? ''}`;
  },
  sys_receive_like_msg: likeText(0),
  sys_receive_collection_msg: likeText(1),
};

/** What the platform and the apps tell each other beyond plain texts. */
export class CustomMessageUtil {
  /** The message's own object; null for other messages and for what cannot be read. */
  static read({ node }: MessageEntity): CustomMessage | null {
    if (!(node instanceof CustomMessageNode) || !node.data) return null;
    try {
      return objectOf(JSON.parse(node.data));
    } catch {
      return null;
    }
  }

  /** An empty text for a message without one. */
  static getCustomMessageType(message: CustomMessage | null): string {
    return textOf(message?.type);
  }

  /** The message as its record; null when it has no type or cannot be read. */
  static getCustomMessage(message: CustomMessage | null) {
    const type = CustomMessageUtil.getCustomMessageType(message);
    if (!message || !type) return null;
    try {
      if (Object.hasOwn(RECORDS, type)) return RECORDS[type]!.fromJson(message);
      const { eventType, content } = message;
      return CusMsgBaseEntity.fromJson({ type, eventType, content });
    } catch (error) {
      LogUtil.v(error, { tag: 'VeskIM' });
      return null;
    }
  }

  /** The message as one line, for lists of chats. */
  static getCustomMessageContent(message: CustomMessage): string {
    const type = CustomMessageUtil.getCustomMessageType(message);
    if (Object.hasOwn(RECORDS, type) && !CustomMessageUtil.getCustomMessage(message)) return UNSUPPORTED;
    try {
      if (Object.hasOwn(TEXTS, type)) return TEXTS[type]!(message);
    } catch (error) {
      LogUtil.v(error, { tag: 'VeskIM' });
      return UNSUPPORTED;
    }
    const start = Date.now();
    const card = CustomMessageUtil.getCard(message);
    if (card) LogUtil.v(`CustomMessageUtil 解析消息模板耗时：${Date.now() - start}`, { tag: 'VeskIM' });
    return card ? (card.summary ?? '') : UNSUPPORTED;
  }

  /** The card that the message's template makes of it; null when there is none to draw. */
  static getCard(message: CustomMessage) {
    const type = CustomMessageUtil.getCustomMessageType(message);
    const params = paramsOf(message);
    const template = VeskIMMsgTemplateApplication.instance.templateOf(type);
    return template && params && CusTemplateMsgParseUtil.render(template, params);
  }
}

const objectOf = (value: unknown) =>
  typeof value === 'object' && value !== null && !Array.isArray(value) ? (value as CustomMessage) : null;

export const paramsOf = (message: CustomMessage) => objectOf(message.params);
