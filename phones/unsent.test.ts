import { UnsentMessages } from '@/channels/easy_im/easy_im_unsent';

const BEN = { userID: 'ben', groupID: null };
const message = { msgID: '1', ...BEN, note: 'Said in a tunnel' };

test('what was on its way when the system ended the app is there at the next start, for its own user', async () => {
  const before = new UnsentMessages();
  await before.open('anna');
  before.openChat(BEN);
  before.begin(message);
  before.begin({ ...message, msgID: '2', userID: 'anchor', note: 'A sign of life in a live room' });

  const after = new UnsentMessages();
  await after.open('carla');
  expect(after.ids).toEqual([]);
  await after.open('anna');
  expect([after.ids, after.of(BEN)]).toEqual([['1'], [message]]);
});
