import type { MessageEntity } from '@/easy_im/entity/message_entity';

/** Milliseconds by which the phone's clock is ahead. Many people put theirs some minutes forward. */
let lead = 0;

/** No message arrives before it was sent, unless the phone's clock says so. */
export function compareClocks(sent: MessageEntity, arrived: MessageEntity) {
  if (sent.timestamp && arrived.timestamp) lead = Math.max(0, sent.timestamp - arrived.timestamp) * 1000;
}

/** The time by which the message service dates what it has taken, in milliseconds. */
export const serviceTime = () => Date.now() - lead;
