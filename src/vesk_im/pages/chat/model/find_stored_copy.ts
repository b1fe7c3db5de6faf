import type { MessageEntity } from '@/easy_im/entity/message_entity';
import { TextMessageNode } from '@/easy_im/entity/message_node';

import { serviceTime } from '../../../utils/im/service_clock';
import { mediaOf } from './message_media';

/** Seconds. The service's clock is unknown until the SDK has sent a message, and latency blurs it. */
const TOLERANCE = 60;

/** What two messages have in common that are the same. A file that has not been stored is like no other. */
const contentOf = (message: MessageEntity) =>
  message.node instanceof TextMessageNode ? message.node.content : mediaOf(message).url;

/**
 * What the platform has stored of a message whose answer was lost; nothing if it has not arrived. The message has the number
 * of the one before it: whoever says the same again means another.
 */
export function findStoredCopy(message: MessageEntity, stored: readonly MessageEntity[]) {
  const content = contentOf(message);
  const seq = message.seq ?? 0;
  const earliest = serviceTime((message.timestamp ?? 0) * 1000) / 1000 - TOLERANCE;
  return stored.find(
    it =>
      it.self && !!content && contentOf(it) === content && it.seq! > seq && (it.timestamp ?? 0) >= earliest,
  );
}
