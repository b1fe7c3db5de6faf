import type { MessageEntity } from '@/easy_im/entity/message_entity';

/** Milliseconds by which the phone's clock is ahead. Some users set theirs a few minutes fast on purpose. */
let lead = 0;

/** If a message seems to have arrived before it was sent, the phone's clock is ahead by the difference. */
export function compareClocks(sent: MessageEntity, arrived: MessageEntity) {
  if (sent.timestamp && arrived.timestamp) lead = Math.max(0, sent.timestamp - arrived.timestamp) * 1000;
}

/** Converts a time of the phone to the message service's clock, to compare it with message timestamps. In milliseconds. */
export const serviceTime = (phoneTime = Date.now()) => phoneTime - lead;
