import type { MessageEntity } from '@/easy_im/entity/message_entity';
import { CustomMessageNode } from '@/easy_im/entity/message_node';
import { LogUtil } from '@/platform/log_util';
import { anyText } from '@/vesk_base/entity/record';

import { CusMsgBaseEntity } from '../entity/chat/custom_message_entities';
import {
  type CustomMessage,
  describe,
  type KnownType,
  type RecordOf,
  UNSUPPORTED,
} from '../entity/chat/message_types';
import { VeskIMMsgTemplateApplication } from '../vesk_im_msg_template_application';
import { CusTemplateMsgParseUtil } from './cus_template_msg_parse_util';

/** `String` alone throws on an object whose "toString" a peer has chosen. */
const textOf = (value: unknown) => (value === undefined || value === null ? '' : anyText.read(value));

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

  /** The message as the record of its type, wherever its fields stand; null for other types too. */
  static readAs<K extends KnownType>(message: MessageEntity, ...types: K[]) {
    const content = CustomMessageUtil.read(message);
    const type = CustomMessageUtil.getCustomMessageType(content);
    if (!content || !types.includes(type as K)) return null;
    return attempt(() => recordOf(content)) as RecordOf<K> | null;
  }

  /** The message itself as a record; null when it has no type or cannot be read. */
  static getCustomMessage(message: CustomMessage | null) {
    const type = CustomMessageUtil.getCustomMessageType(message);
    if (!message || !type) return null;
    const known = describe(type);
    if (known && !known.fields) return attempt(() => known.record.fromJson(message));
    const { eventType, content } = message;
    return attempt(() => CusMsgBaseEntity.fromJson({ type, eventType, content }));
  }

  /** The message as one line, for lists of chats. */
  static getCustomMessageContent(message: CustomMessage): string {
    const known = describe(CustomMessageUtil.getCustomMessageType(message));
    if (known) {
      const record = attempt(() => recordOf(message));
      if (!record) return UNSUPPORTED;
      return 'line' in known ? known.line(record) : textOf(message.content);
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

function recordOf(message: CustomMessage) {
  const known = describe(CustomMessageUtil.getCustomMessageType(message))!;
  return known.record.fromJson(known.fields ? known.fields(paramsOf(message)!) : message);
}

/** Null when what a peer has written is not what it should be. */
export function attempt<T>(read: () => T): T | null {
  try {
    return read();
  } catch (error) {
    LogUtil.v(error, { tag: 'VeskIM' });
    return null;
  }
}
