import assert from 'node:assert/strict';

import { button } from './finders';
import { restingPlace } from './fingers';
import { journey } from './harness';
import { anchor, enterRoom, seesRoom, swipeOn } from './live_room';
import type { Phone } from './phone';

/** Waits until this number of videos plays, and this number of them with sound. */
const hears = ({ page }: Phone, playing: number, aloud: number) =>
  page.waitForFunction(wanted => {
    const videos = [...document.querySelectorAll('video')].filter(it => !it.paused && it.currentTime > 0);
    return `${videos.length} ${videos.filter(it => !it.muted).length}` === wanted;
  }, `${playing} ${aloud}`);

/** Answers a voice call and minimises it. */
async function talk(phone: Phone) {
  await phone.sandbox('call', { user: 'anna', from: 'designer' });
  await button(phone, '接听').tap();
  await phone.see('通话中');
  await button(phone, '收起').tap();
  await button(phone, '返回通话').waitFor();
  // Until the call's page has slid away, it still catches swipes.
  await phone.page.getByLabel('收起').waitFor({ state: 'detached' });
}

journey('one of two players of a live room has sound, and none in a call', { user: 'anna' }, async phone => {
  await enterRoom(phone);
  await button(phone, '购物袋').tap();
  await phone.atRest('供应商：木语家居');
  await phone.page.getByTestId('product 33').getByText('去购买').tap();
  await button(phone, '返回直播间').waitFor();
  await hears(phone, 2, 1);
  await anchor(phone, { shareType: '233' });
  // The covered room needs a new player for the new layout. Meanwhile only the floating window plays.
  await hears(phone, 1, 1);
  await hears(phone, 2, 1);

  await button(phone, '返回直播间').tap();
  await button(phone, '返回直播间').waitFor({ state: 'detached' });
  await hears(phone, 1, 1);
  await talk(phone);
  for (const name of ['大川工长', '佳音选材', '周亦安']) {
    await swipeOn(phone);
    await seesRoom(phone, name);
  }
  await hears(phone, 1, 0);
  await phone.sandbox('call', { user: 'anna', end: true });
  await hears(phone, 1, 1);
});

journey('a short video is muted during a call', { user: 'anna' }, async phone => {
  await phone.open('/commonVideoListPage');
  await hears(phone, 1, 1);
  await talk(phone);
  // The large button in the middle. The control bar has a button with the same name, but the bar is just fading out.
  await phone.page.getByRole('button', { name: '播放', exact: true }).first().tap();
  await hears(phone, 1, 0);
  await phone.sandbox('call', { user: 'anna', end: true });
  await hears(phone, 1, 1);
});

journey('a short video pauses behind the login page', async phone => {
  await phone.open('/commonVideoListPage');
  await phone.see('3118人正在浏览');
  await button(phone, '点赞 961').tap();
  await phone.see(/登录/);
  await hears(phone, 0, 0);
});

journey("a camera's sound stays on while a voice message is sent to it", { user: 'anna' }, async phone => {
  const { page } = phone;
  await phone.open('/deviceDetail');
  await phone.see(/声音开/);
  await phone.spoil({ path: '/app/*/sendAudio', delay: 1500 });
  const talkButton = await restingPlace(button(phone, '按住说话'));
  const devTools = await page.context().newCDPSession(page);
  const touchPoints = [{ x: talkButton.x + 40, y: talkButton.y + 20 }];
  await devTools.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints });
  await page
    .getByRole('timer')
    .getByText(/^[3-9]$/)
    .waitFor();
  await devTools.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  await phone.see('发送中...');
  await phone.see('语音发送成功');
  const orders = await page.evaluate<string[]>(`channels.calls.map(it => it.method)`);
  assert.ok(!orders.includes('closeSound'));
});
