/*
 * Tests a live room from the viewer's side: chat, likes, co-streaming, calls and the floating
 * window. Each journey acts on the app through `phone` and on the room through `anchor`, whose
 * returned state shows what has reached the server. That state follows the page with a delay, so
 * it is mostly polled with `until`. `goOnAir` and `isOffAir` frame the journeys about
 * co-streaming, and `hears` tells from the running players whether the room has sound.
 */
import assert from 'node:assert/strict';
import { join } from 'node:path';

import { root } from '../scripts/setup.mjs';
import { button, pickFiles } from './finders';
import { swipe } from './fingers';
import { journey } from './harness';
import { anchor, enterRoom, seesRoom, swipeOn } from './live_room';
import type { Phone } from './phone';

const ANNA = 'brask_1001';

/**
 * Passes at once if the text has not appeared yet, so it proves something only after a step that
 * has shown the text.
 */
const isGone = ({ page }: Phone, text: string | RegExp) =>
  page.getByText(text).waitFor({ state: 'detached' });

/** The last call that switched the microphone of the RTC service on or off. */
const microphone = ({ page }: Phone) =>
  page.evaluate<string>(`channels.calls.findLast(it => /^(start|stop)LocalAudio$/.test(it.method))?.method`);

/** Waits until these players are running, each with sound (true) or muted (false). */
const hears = ({ page }: Phone, wanted: boolean[]) =>
  page.waitForFunction(
    it =>
      [...document.querySelectorAll('video')]
        .filter(({ paused, videoWidth }) => !paused && videoWidth)
        .map(({ muted }) => !muted)
        .join() === it.join(),
    wanted,
  );

/**
 * The phone must already be in the first room. Success is checked on both sides: the page
 * announces it, and the server lists the user with audio.
 */
async function goOnAir(phone: Phone) {
  await anchor(phone, { invite: 'anna' });
  await phone.tap('接受连麦');
  await phone.see(/主播 与 安娜 连麦成功/);
  // Being a member is not enough, since the audio may arrive later than the user.
  await phone.until(async () => (await anchor(phone)).members.some(it => it.userId === ANNA && it.audio));
}

async function isOffAir(phone: Phone) {
  await isGone(phone, '下麦');
  // Read once, without a retry, so the microphone must have been stopped by the time the button
  // disappears. If it was never switched on, the value is undefined and this fails too.
  assert.equal(await microphone(phone), 'stopLocalAudio');
}

journey('viewers see each other’s messages, pictures and likes', { user: 'anna' }, async (anna, turnOn) => {
  const ben = await turnOn({ user: 'ben' });
  // Ben enters first, or he would miss the message that Anna has come in.
  await enterRoom(ben);
  await enterRoom(anna);
  await ben.see(/安娜 进入直播间/);
  // The number before the taps is the baseline: if Ben sees 12 likes, he must see exactly 15
  // later. A lost or doubled like would keep the wait below from ending.
  const likes = Number(await button(ben, '点赞').innerText());
  for (let tap = 0; tap < 3; tap++) await button(anna, '点赞').tap();

  await anna.tap('聊点什么吧~');
  await anna.page.getByPlaceholder('聊点什么吧').fill('墙面用的什么漆');
  await anna.tap('发送');
  await ben.see('墙面用的什么漆');
  await anchor(anna, { delete: '墙面用的什么漆' });
  // The anchor's deletion has to reach the sender's own phone as well as the other viewer's.
  await Promise.all([anna, ben].map(it => isGone(it, '墙面用的什么漆')));
  await ben.until(async () => Number(await button(ben, '点赞').innerText()) === likes + 3);

  await pickFiles(
    ben,
    () => button(ben, '发送图片').tap(),
    join(root, 'sandbox/media/cases/study_cream.webp'),
  );
  // Without `exact`, the label 发送图片 of the button that sends pictures would match too.
  await anna.page.getByLabel('图片', { exact: true }).tap();
  // The room continues in a floating window above the picture.
  await button(anna, '返回直播间').tap();
  await button(anna, '返回直播间').waitFor({ state: 'detached' });

  await anchor(anna, { product: 31 });
  await anna.tap('主播正在讲解');
  // Other viewers see who is interested in the product, but with a masked name.
  await ben.see('安***');

  await anchor(ben, { mute: 'ben' });
  await ben.see('您已被禁言');
  await anchor(ben, { unmute: 'ben' });
  await ben.see('聊点什么吧~');
});

journey('a viewer stays in a live room until its floating window closes', { user: 'anna' }, async phone => {
  // A user without a heartbeat in this room has no entry, which counts as 0.
  const beats = async () => (await anchor(phone, { roomId: 88002 })).heartbeats[ANNA] ?? 0;
  await phone.open();
  await phone.tap('奶油风客厅配色课');
  await seesRoom(phone, '知夏聊设计');
  // The guide for new users appears here because this journey does not use `enterRoom`, which
  // suppresses it.
  await phone.tap('我知道了');
  // A swipe to the right hides everything above the video, and the next button brings it back. The
  // feed is swiped only after the chat field rests again.
  await swipe(phone.page, [60, 300], [330, 300]);
  await button(phone, '退出清屏').tap();
  await phone.atRest('聊点什么吧~');
  await swipeOn(phone);
  await seesRoom(phone, '大川工长');

  await button(phone, '退出直播间').tap();
  await isGone(phone, '聊点什么吧~');
  // Read after the room's page has closed, so that a higher number can only come from the floating
  // window.
  const before = await beats();
  await phone.until(async () => (await beats()) > before);
  await button(phone, '返回直播间').tap();
  await seesRoom(phone, '大川工长');
  await anchor(phone, { roomId: 88002, say: '欢迎回来' });
  await phone.see('欢迎回来');

  await button(phone, '退出直播间').tap();
  await button(phone, '关闭直播小窗').tap();
  // The first room is checked as well, since the swipe away from it must have left it.
  for (const roomId of [88001, 88002])
    await phone.until(async () => !(await anchor(phone, { roomId })).viewers.length);
});

journey(
  'new messages do not move the chat while the viewer reads old ones, and quick swipes leave each room',
  { user: 'anna' },
  async phone => {
    const { page } = phone;
    const chat = page.getByTestId('live chat');
    await enterRoom(phone);
    // 40 messages within a second make the chat long enough to scroll. The last one ends in 40, so
    // seeing it means that all have been sent.
    await anchor(phone, { flood: { perSecond: 40, seconds: 1 } });
    await phone.see(/ 40$/);
    await swipe(page, [150, 610], [150, 740]);
    await phone.until(async () => (await chat.evaluate(it => it.scrollTop)) > 60);
    await anchor(phone, { say: '第一句' });
    await anchor(phone, { say: '第二句' });
    await phone.see('2条新消息');
    // While the viewer reads old messages, new ones are only counted and not yet in the document.
    assert.equal(await page.getByText('第二句').count(), 0);
    await phone.atRest('2条新消息');
    await phone.tap('2条新消息');
    await phone.see('第二句');
    await isGone(phone, /条新消息/);

    // Slows down joining a group, so that the next swipe leaves the second room while it is still
    // being joined.
    await page.evaluate(`channels.rules['easy_im/joinGroup'] = { delay: 2500 }`);
    await swipeOn(phone);
    // Waits for the name alone. `seesRoom` would also wait until the room has loaded, and the
    // second swipe would come too late to interrupt anything.
    await phone.see('大川工长');
    await swipeOn(phone);
    await seesRoom(phone, '佳音选材');
    const viewers = () =>
      Promise.all([88001, 88002, 88003].map(async roomId => (await anchor(phone, { roomId })).viewers));
    // A heartbeat in the third room shows that the viewer has settled there. The comparison below
    // is made once, so it needs this wait.
    await phone.until(async () => (await anchor(phone, { roomId: 88003 })).heartbeats[ANNA]);
    // A late answer to the slow join must not bring the viewer back into the second room, and the
    // rooms that were left must not keep a player.
    assert.deepEqual([await viewers(), await page.locator('video').count()], [[[], [], [ANNA]], 1]);
  },
);

journey(
  'the anchor accepts a viewer for co-streaming, which stops when the live ends',
  { user: 'anna' },
  async phone => {
    const { page } = phone;
    await enterRoom(phone);
    // Someone else applies first, so that Anna is second in the queue and moves up when that
    // viewer is removed.
    await anchor(phone, { apply: 'brask_1101' });
    await phone.tap('申请连麦');
    await phone.tap('等待连麦');
    await phone.see('共2人排队');
    await anchor(phone, { quiet: false, dequeue: 'brask_1101' });
    await phone.see('当前排在第1位');
    await phone.tap('接受连麦');
    await page.getByTestId('video anchor-88001').waitFor();

    // Leaving while on air asks for confirmation. After the refusal, the journey goes on in the
    // same room.
    await button(phone, '退出直播间').tap();
    await phone.tap('取消');
    await button(phone, '更多').tap();
    await phone.tap('开启视频');
    await page.getByTestId(`video ${ANNA}`).waitFor();
    await phone.until(async () => (await anchor(phone)).members.some(it => it.userId === ANNA && it.video));

    // The live ends while the menu is still open.
    await phone.sandbox('live', { roomId: 88001, living: false });
    await phone.see('直播已结束，感谢您的支持');
    await isGone(phone, '关闭视频');
    await isOffAir(phone);
    await swipeOn(phone);
    await seesRoom(phone, '大川工长');
  },
);

journey(
  'refusing a call does not affect co-streaming, and answering one ends it',
  { user: 'anna' },
  async phone => {
    const refuseCall = async () => {
      await phone.sandbox('call', { user: 'anna', from: 'designer' });
      await button(phone, '挂断').tap();
      // Waits for the end of this call, or the next step could find its buttons instead of those
      // of a later one.
      await button(phone, '接听').waitFor({ state: 'detached' });
    };
    await enterRoom(phone);
    await refuseCall();
    await goOnAir(phone);
    await refuseCall();
    await anchor(phone, { share: true });
    await button(phone, '全屏').tap();
    // Full screen hides this button without ending co-streaming, so `isOffAir` would be wrong
    // here. The microphone is checked after the return.
    await isGone(phone, '下麦');
    await anchor(phone, { share: false });
    await phone.see('下麦');
    assert.equal(await microphone(phone), 'startLocalAudio');

    await phone.sandbox('call', { user: 'anna', from: 'designer' });
    await button(phone, '接听').tap();
    // Without signals, `at(-1)` gives undefined and the wait goes on.
    await phone.until(async () => (await anchor(phone)).signals.at(-1)?.action === 5);
    // One running player is expected, and it is muted. A second running player would make the
    // compared text `false,false` and fail.
    await hears(phone, [false]);
    await button(phone, '取消').tap();
    await hears(phone, [true]);
    await phone.see('申请连麦');
    await isOffAir(phone);
  },
);

journey('a live room is muted during a call, and a lost stream reconnects', { user: 'anna' }, async phone => {
  await enterRoom(phone);
  await phone.sandbox('call', { user: 'anna', from: 'designer' });
  await button(phone, '接听').tap();
  // The room's only player is muted: no floating window of the room plays above the call.
  await hears(phone, [false]);
  assert.equal(await phone.page.getByRole('button', { name: '返回直播间' }).count(), 0);
  await button(phone, '收起').tap();
  await hears(phone, [false]);
  await phone.sandbox('call', { user: 'anna', end: true });
  await hears(phone, [true]);

  await phone.spoil({ path: '*.flv', status: 500, times: 1 });
  phone.expectError(/500|flv|IOController|Transmuxing/i);
  await anchor(phone, { liveUrl: '' });
  // The old stream may still be playing, so sound alone would prove nothing. This makes sure that
  // a request has failed before the recovery is checked.
  await phone.until(async () => (await phone.requests('.flv')).some(it => it.status === 500));
  await hears(phone, [true]);
});

journey(
  'co-streaming ends after a long network outage, and after a login on another device',
  { user: 'anna' },
  async phone => {
    await enterRoom(phone);
    await goOnAir(phone);
    await phone.sandbox('room', { user: 'anna', cut: 11_000 });
    await isOffAir(phone);

    // Going on air again shows that the outage has left nothing behind that blocks a new start.
    await goOnAir(phone);
    await phone.sandbox('im', { user: 'anna', notice: { name: 'onKickedOffline' } });
    await phone.see('您的账号已在其他设备登录');
    await isOffAir(phone);
  },
);
