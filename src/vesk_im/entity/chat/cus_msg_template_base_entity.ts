import { any, type Field, record, text } from '@/vesk_base/entity/record';

/** The cards that the app can draw. */
export enum MessageTemplate {
  sideCard = 'side_card',
  systemCard = 'system_card',
  notification = 'notification',
  evaluate = 'evaluate',
  order = 'order',
  notificationBubble = 'notification_bubble',
  textBubble = 'text_bubble',
  product = 'product',
}

/** A message's template, filled with the message's values. */
export class CusMsgTemplateBaseEntity extends record({
  type: text,
  template: text,
  /** The message as one line. */
  summary: text,
  body: any as Field<Record<string, unknown>>,
}) {
  get isSupported() {
    return Object.values<string | null>(MessageTemplate).includes(this.template);
  }
}
