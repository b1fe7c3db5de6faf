import type { MessageEntity } from '@/easy_im/entity/message_entity';
import { TextMessageNode } from '@/easy_im/entity/message_node';

import { serviceTime } from '../../../utils/im/service_clock';
import { mediaOf } from './message_media';

/** Seconds by which a copy may seem older than its message: the error of the phone's clock is only estimated. */
const TOLERANCE = 60;

/** Two messages with the same text, or with the same URL, are copies. A file that is not uploaded yet has no URL. */
const contentOf = (message: MessageEntity) =>
  message.node instanceof TextMessageNode ? message.node.content : mediaOf(message).url;

/**
 * Finds the server's copy of a message whose reply got lost. `stored` begins with the newest message, but the oldest
 * match counts: newer ones belong to later messages with the same text. An unsent message carries its predecessor's
 * `seq`, so an earlier message with the same text does not match.
 */
export function findStoredCopy(message: MessageEntity, stored: readonly MessageEntity[]) {
  const content = contentOf(message);
  const seq = message.seq ?? 0;
  const earliest = serviceTime((message.timestamp ?? 0) * 1000) / 1000 - TOLERANCE;
  return stored.findLast(
    it =>
      it.self && !!content && contentOf(it) === content && it.seq! > seq && (it.timestamp ?? 0) >= earliest,
  );
}
