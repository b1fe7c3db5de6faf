import { MessageElemTypeEnum as NodeType } from '@/easy_im/entity/message_node';

import { PICTURE, TEAM_CARD, VOICE } from '../seed/chat/chat_samples';
import type { Message, Node, Past } from './types';

/** Seconds between two conversations, and between two lines of a conversation. */
const TALK_PAUSE = 3 * 3600;
const LINE_PAUSE = 70;

/** A conversation of two people, who write in turn. */
const TALK = [
  '今天现场的照片整理好了，稍后发您。',
  '好的，辛苦了[微笑]',
  '水电点位按图纸又核对了一遍，厨房多留了两个插座，冰箱单独走一路线，出门断电也不受影响。',
  '卫生间的地漏能不能换成长条的？',
  '可以，铺砖之前定下来就行。',
  '那就换吧[OK]',
  '材料明天上午进场，我在现场验收。',
  '收到',
];

/** The content of messages whose number ends with 3, 6 or 9. All others, and the newest hundred, are texts. */
const MEDIA: Record<number, Node> = { 3: PICTURE, 6: VOICE, 9: TEAM_CARD };

const made = new WeakMap<Past, Message[]>();

/** Generates the older messages of a very long chat, oldest first. They are never stored. */
export function messagesOf(key: string, past: Past): Message[] {
  if (!made.has(past))
    made.set(
      past,
      Array.from({ length: past.count }, (_, index) => messageAt(key, past, index)),
    );
  return made.get(past)!;
}

function messageAt(key: string, { people, count, end }: Past, index: number): Message {
  const seq = index + 1;
  const line = index % TALK.length;
  const talksAgo = Math.ceil(count / TALK.length) - Math.floor(index / TALK.length);
  return {
    msgID: `${key}-${seq}`,
    sender: people[line % 2]!,
    timestamp: end - talksAgo * TALK_PAUSE + line * LINE_PAUSE,
    seq,
    node: (seq < count - 100 && MEDIA[seq % 10]) || {
      nodeType: NodeType.Text,
      content: `${TALK[line]} (${seq})`,
    },
  };
}
