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

/** What its template makes of a message. */
export interface MessageCard {
  messageType: string;
  /** The app knows the type, even if it can draw nothing for this message. */
  hasTemplate: boolean;
  layout: string | null;
  /** The record of the layout, or the text of one that has no more; null when it cannot be read. */
  body:
    CusMsgTemplateSideCardEntity | CusMsgTemplateOrderEntity | CusMsgTemplateEvaluateEntity | string | null;
}

const cards = new WeakMap<object, { templates: unknown; card: MessageCard }>();

/** Filled once, and again only when other templates have come. */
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
