import type { MessageEntity } from '@/easy_im/entity/message_entity';

/** Milliseconds by which the phone's clock is ahead. Some users set theirs a few minutes fast on purpose. */
let lead = 0;

/** If a message seems to have arrived before it was sent, the phone's clock is ahead by the difference. */
export function compareClocks(sent: MessageEntity, arrived: MessageEntity) {
  if (sent.timestamp && arrived.timestamp) lead = Math.max(0, sent.timestamp - arrived.timestamp) * 1000;
}

/** The message service's time in milliseconds, for comparison with the timestamps of its messages. */
export const serviceTime = () => Date.now() - lead;
