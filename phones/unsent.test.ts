import { FakeMessageStore } from '@/channels/easy_im/fake_message_store';
import { CustomMessageNode } from '@/easy_im/entity/message_node';

import { files } from '@/platform/storage/files';
import { SpUtil } from '@/vesk_base/utils/sp_util';
import { mediaOf } from '@/vesk_im/pages/chat/model/message_media';
import { SendChatViewModel } from '@/vesk_im/pages/chat/model/send_chat_view_model';
import { forgetUnsent, loadUnsent } from '@/vesk_im/utils/im/unsent_messages';

import { until } from './until';

const BEN = { userID: 'ben', groupID: null };
const message = { msgID: '1', ...BEN, note: 'Said in a tunnel' };

test('restores the messages that were being sent when the app was killed, for their own user only', async () => {
  const before = new FakeMessageStore();
  await before.open('anna');
  before.openChat(BEN);
  before.begin(message);
  before.begin({ ...message, msgID: '2', userID: 'anchor', note: 'A sign of life in a live room' });

  const after = new FakeMessageStore();
  await after.open('carla');
  expect(after.ids).toEqual([]);
  await after.open('anna');
  expect([after.ids, after.of(BEN)]).toEqual([['1'], [message]]);
});

test.each([
  ['that failed to send', false],
  ['whose upload was cut off when the app was killed', true],
])('moves a photo %s out of the cache, which the system may clear', async (_, isEnded) => {
  await SpUtil.getInstance();
  const shot = `${files.temporary}/defaultCache/群沟通/图片/1700000000000.jpg`;
  const bytes = [new Uint8Array(3)];
  await files.write(shot, async () => bytes.pop() ?? null);
  const chat = new SendChatViewModel({ userID: 'ben' });
  const content = { type: 'img_message', localUrl: shot, fileSize: 3 };
  const echo = chat.generateSendingMessage(CustomMessageNode.of(JSON.stringify(content)), {
    isUploading: true,
  });
  if (isEnded) forgetUnsent();
  else chat.markAsFailed(echo);

  const kept = () => loadUnsent(chat.conversationID).map(it => mediaOf(it).localPath);
  await until(() => !kept().includes(shot), 'another place');
  const [path] = kept();
  expect(path).toMatch(RegExp(`^${files.documents}/unsent/\\d{23}/1700000000000.jpg$`));
  expect(await files.size(path!)).toBe(3);
  expect(SpUtil.getAllAsText()).toContain(path!.split('/').at(-2));
});
