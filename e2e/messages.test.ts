import assert from 'node:assert/strict';

import { journey } from './harness';
import type { Phone } from './phone';

/** Waits for the tab with this label, also while a dialog covers it. */
const badge = (phone: Phone, label: string) =>
  phone.page.getByRole('tab', { name: label, exact: true, includeHidden: true }).waitFor({ timeout: 15_000 });

journey('the messages tab counts unread messages, also after an outage', { user: 'anna' }, async anna => {
  await anna.open();
  await badge(anna, '消息，5条未读');
  await anna.sandbox('im', { user: 'anna', cut: 1000 });
  await anna.sandbox('im', { user: 'anna', send: { from: 'ben', text: '在吗', times: 10 } });
  await badge(anna, '消息，15条未读');

  await anna.tap('我的');
  await anna.logOut();
  await badge(anna, '消息');
});

journey('a login on a second phone logs out the first', { user: 'anna' }, async (first, turnOn) => {
  await first.open();
  await badge(first, '消息，5条未读');
  const second = await turnOn({ user: 'anna' });
  await second.open();
  await badge(second, '消息，5条未读');
  await first.see('您的账号已在其他设备登录');
  await badge(first, '消息');
  await badge(second, '消息，5条未读');
});

/** Whether the downloaded templates are stored, which takes some seconds on a busy machine. */
const IS_STORED = `navigator.storage.getDirectory()
  .then(it => it.getDirectoryHandle('documents'))
  .then(it => it.getDirectoryHandle('MsgTemplate'))
  .then(it => it.getFileHandle('user_message_template.json'))
  .then(it => it.getFile())
  .then(it => it.size > 0, () => false)`;

journey('new message templates are downloaded only once', async phone => {
  const fetched = async () => (await phone.requests('/templates/')).length;
  for (let start = 0; start < 2; start++) {
    await phone.open();
    await badge(phone, '消息');
    await phone.until(() => phone.page.evaluate(IS_STORED), 'the file');
    await phone.page.waitForTimeout(2000); // time for a second fetch, which must not come
    assert.equal(await fetched(), 1);
  }
});
