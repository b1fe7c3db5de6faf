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

/** `String(value)` would throw if another user's message contains an object with a field "toString". */
const textOf = (value: unknown) => (value === undefined || value === null ? '' : anyText.read(value));

/** Reads custom messages: everything that users and the platform send, except plain texts. */
export class CustomMessageUtil {
  /** The parsed JSON of a custom message. Null for other messages and for invalid JSON. */
  static read({ node }: MessageEntity): CustomMessage | null {
    if (!(node instanceof CustomMessageNode) || !node.data) return null;
    try {
      return objectOf(JSON.parse(node.data));
    } catch {
      return null;
    }
  }

  /** Returns an empty string for a message without a type. */
  static getCustomMessageType(message: CustomMessage | null): string {
    return textOf(message?.type);
  }

  /** The message as the record of its type, also if its fields are in "params". Null for types other than `types`. */
  static readAs<K extends KnownType>(message: MessageEntity, ...types: K[]) {
    const content = CustomMessageUtil.read(message);
    const type = CustomMessageUtil.getCustomMessageType(content);
    if (!content || !types.includes(type as K)) return null;
    return attempt(() => recordOf(content)) as RecordOf<K> | null;
  }

  /** The fields of the message itself as a record. Null if the message has no type or is invalid. */
  static getCustomMessage(message: CustomMessage | null) {
    const type = CustomMessageUtil.getCustomMessageType(message);
    if (!message || !type) return null;
    const known = describe(type);
    if (known && !known.fields) return attempt(() => known.record.fromJson(message));
    const { eventType, content } = message;
    return attempt(() => CusMsgBaseEntity.fromJson({ type, eventType, content }));
  }

  /** The preview of the message for lists of chats. */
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

  /** The message's template, filled with its values. Null if there is no template for it, or the result is invalid. */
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

/** Returns null if `read` throws, because a message from another user has invalid fields. */
export function attempt<T>(read: () => T): T | null {
  try {
    return read();
  } catch (error) {
    LogUtil.v(error, { tag: 'VeskIM' });
    return null;
  }
}
