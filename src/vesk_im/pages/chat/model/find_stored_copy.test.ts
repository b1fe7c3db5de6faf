import { MessageEntity } from '@/easy_im/entity/message_entity';
import { TextMessageNode } from '@/easy_im/entity/message_node';

import { compareClocks } from '../../../utils/im/service_clock';
import { findStoredCopy } from './find_stored_copy';

const NOW = 1_800_000_000;
const textAt = (timestamp: number, seq: number) => {
  const message = MessageEntity.fromJson({ self: true, timestamp, seq });
  message.node = TextMessageNode.of('在吗');
  return message;
};

test.each([
  { lead: 0, age: 50, isFound: true },
  { lead: 0, age: 300, isFound: false },
  { lead: 300, age: 300, isFound: true },
  { lead: 300, age: 600, isFound: false },
])(
  'on a phone whose clock is $lead s fast, a message with the same text stored $age s earlier counts as its copy: $isFound',
  ({ lead, age, isFound }) => {
    compareClocks(textAt(NOW + lead, 1), textAt(NOW, 1));
    const copy = textAt(NOW - age, 2);
    expect(findStoredCopy(textAt(NOW, 1), [copy])).toBe(isFound ? copy : undefined);
  },
);

test('matches the earlier of two messages with the same text to the older copy', () => {
  const [newer, older] = [textAt(NOW + 5, 3), textAt(NOW, 2)];
  expect(findStoredCopy(textAt(NOW, 1), [newer, older])).toBe(older);
});
