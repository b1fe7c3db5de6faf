import type { MessageEntity } from '@/easy_im/entity/message_entity';
import { text } from '@/vesk_base/entity/record';

import { MessageTemplate } from '../../../entity/chat/cus_msg_template_base_entity';
import {
  CusMsgTemplateEvaluateEntity,
  CusMsgTemplateOrderEntity,
  CusMsgTemplateSideCardEntity,
} from '../../../entity/chat/template_card_entities';
import { attempt, CustomMessageUtil } from '../../../utils/custom_message_util';
import { VeskIMMsgTemplateApplication } from '../../../vesk_im_msg_template_application';

/** A custom message, rendered with the template of its type. */
export interface MessageCard {
  messageType: string;
  /** Whether the type has a template, even if this message does not fit it. */
  hasTemplate: boolean;
  layout: string | null;
  /** The data of the layout: a record or a plain text; null if it is unreadable. */
  body:
    CusMsgTemplateSideCardEntity | CusMsgTemplateOrderEntity | CusMsgTemplateEvaluateEntity | string | null;
}

const cards = new WeakMap<object, { templates: unknown; card: MessageCard }>();

/** The card of a message. Cached until new templates arrive. */
export function cardOf(message: MessageEntity): MessageCard {
  const key = message.node ?? message;
  const templates = VeskIMMsgTemplateApplication.instance.msgTypeTemplateMap;
  const known = cards.get(key);
  if (known && known.templates === templates) return known.card;

  const content = CustomMessageUtil.read(message);
  const messageType = CustomMessageUtil.getCustomMessageType(content);
  const filled = content && CustomMessageUtil.getCard(content);
  const card = {
    messageType,
    hasTemplate: !!VeskIMMsgTemplateApplication.instance.templateOf(messageType),
    layout: filled?.template ?? null,
    body: filled?.body ? attempt(() => readBody(filled.template, filled.body!)) : null,
  };
  cards.set(key, { templates, card });
  return card;
}

function readBody(layout: string | null, body: Record<string, unknown>) {
  if (layout === MessageTemplate.sideCard) return CusMsgTemplateSideCardEntity.fromJson(body);
  if (layout === MessageTemplate.order) return CusMsgTemplateOrderEntity.fromJson(body);
  if (layout === MessageTemplate.evaluate) return CusMsgTemplateEvaluateEntity.fromJson(body);
  return text.read(body.content ?? '');
}
