import assert from 'node:assert/strict';
import { join } from 'node:path';

import { root } from '../scripts/setup.mjs';
import { button, pickFiles } from './finders';
import { journey } from './harness';
import type { Phone } from './phone';

const PERSON = '/app/mycenter/person';

async function openTab(phone: Phone) {
  await phone.page.getByRole('tab', { name: /我的/ }).tap();
  await phone.see('更多功能');
}

async function pickAvatar(phone: Phone) {
  await pickFiles(
    phone,
    () => button(phone, '更换头像').tap(),
    join(root, 'sandbox/media/avatars/fang.webp'),
  );
}

journey('a new name is saved once even if the user leaves before the reply', { user: 'anna' }, async anna => {
  await anna.open('/personalInfoPage');
  await anna.tap('昵称');
  await anna.atRest('保存');
  await anna.page.keyboard.insertText('的新家一二三四五');
  assert.equal(await anna.compose('liuqiba', '六七八'), '安娜的新家一二三四五liuqiba');
  assert.equal(await anna.page.getByLabel('昵称', { exact: true }).inputValue(), '安娜的新家一二三四五六七');
  await anna.spoil({ path: PERSON, delay: 2500, times: 1 });
  await anna.tap('保存');
  await anna.tap('保存');
  await button(anna, '返回').tap();
  await anna.see('保存成功!');
  await button(anna, /昵称.*安娜的新家/).waitFor();
  assert.equal((await anna.requests(PERSON)).length, 1);

  // Closing the sheet without saving discards the choice: when the sheet opens again, it shows the stored value.
  await anna.tap('性别');
  await anna.page.getByRole('radio', { name: '男' }).tap();
  await button(anna, '关闭').tap();
  await anna.page.getByText('选择你的性别').waitFor({ state: 'detached' });
  await anna.tap('性别');
  await anna.tap('确定');
  await anna.until(async () => (await anna.requests(PERSON)).length === 2);
  assert.deepEqual((await anna.requests(PERSON))[1]!.body, { gender: 2 });

  await anna.page.getByText('选择你的性别').waitFor({ state: 'detached' });
  await button(anna, '返回').tap();
  await openTab(anna);
  await anna.see('安娜的新家一二三四五六七');
});

journey('uploads an avatar after a failed try, and clears the cache', { user: 'anna' }, async anna => {
  anna.expectError(/status of 500/);
  await anna.open('/personalInfoPage');
  await anna.until(async () => (await anna.requests('canUpdate')).length > 0);
  await anna.spoil({ path: '/storage/', status: 500, times: 1 });
  await pickAvatar(anna);
  await anna.see('上传失败');
  assert.equal((await anna.requests(PERSON)).length, 0);

  const shown = () => button(anna, '更换头像').locator('img').first().getAttribute('src');
  const before = await shown();
  await anna.spoil({ path: PERSON, status: 500, times: 1 });
  await pickAvatar(anna);
  await anna.see('服务器处理异常.请稍后重试.');
  assert.equal(await shown(), before);

  await pickAvatar(anna);
  await anna.see('保存成功!');
  const { avatar } = (await anna.requests(PERSON)).at(-1)!.body as { avatar: string };
  await anna.until(async () => (await shown())?.includes(avatar.split('/').pop()!));
  await button(anna, '返回').tap();
  await openTab(anna);
  const picture = button(anna, /点击查看个人主页/).locator(`img[src*="${avatar.split('/').pop()}"]`);
  await anna.until(() => picture.evaluate((it: HTMLImageElement) => it.naturalWidth > 0));

  await button(anna, '设置').tap();
  await anna.tap('一键清理');
  await anna.see(/^\d+\.\d\dK$/);
  await anna.tap('一键清理');
  await anna.see('清理成功');
  await anna.see('0.00B');
});

journey('a log-out succeeds although the server hangs', { user: 'anna' }, async anna => {
  await anna.open();
  await openTab(anna);
  await anna.see(/我们的家（\d）/);
  await anna.spoil({ path: '/app/oauth/*', delay: 60_000 });
  await anna.logOut();
  await anna.see('加载中...');
  await anna.page.evaluate(() => history.back());
  await anna.page.getByRole('tab', { name: '首页', selected: true }).waitFor({ timeout: 20_000 });
  await anna.page.getByText('确定退出当前帐号登录吗？').waitFor({ state: 'detached' });
  assert.doesNotMatch(await anna.page.evaluate(() => document.body.textContent!), /安娜|我们的家（/);
});

journey('a visitor who opens the Mine tab by a link is asked to log in', async visitor => {
  for (const entry of ['我的服务', '添加家']) {
    await visitor.open('/mine');
    await visitor.tap(entry);
    await visitor.see(/登录/);
    assert.equal(await visitor.page.getByText('登录已过期').count(), 0);
  }
});

journey("the notification setting shows the system's current permission", { user: 'anna' }, async anna => {
  await anna.page.context().clearPermissions();
  await anna.open('/setNotificationPage');
  await anna.see('去开启');
  await anna.page.context().grantPermissions(['notifications']);
  await anna.page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  await anna.see('去关闭');
});
