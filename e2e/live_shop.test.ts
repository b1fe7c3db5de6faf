/*
 * Covers shopping in live rooms and the controls of replays, which share one feed that is swiped
 * through. `buy` goes from an open shopping bag to the paid order and returns the body of the
 * order request, so that a journey can check what was sent. `position` reads the progress bar,
 * which the journeys use to tell whether a replay plays or a seek has landed. Seeks are checked
 * with a tolerance, since a finger does not hit an exact value.
 */
import assert from 'node:assert/strict';

import { button } from './finders';
import { restingPlace, swipe } from './fingers';
import { journey } from './harness';
import { anchor, enterRoom, seesRoom, swipeOn } from './live_room';
import type { Phone } from './phone';

const ANNA = 'brask_1001';

const product = ({ page }: Phone, id: number) => page.getByTestId(`product ${id}`);

/**
 * The value runs from 0 to 100. A missing attribute counts as 0, because `Number(null)` is 0.
 */
const position = async ({ page }: Phone) =>
  Number(await page.getByLabel('播放进度').getAttribute('aria-valuenow'));

/**
 * The shopping bag must be open. The first recorded order request is returned, so a phone should
 * buy once per journey.
 */
async function buy(phone: Phone, id: number, amount: string) {
  await product(phone, id).getByText('去购买').tap();
  await button(phone, '去付款').tap();
  await phone.tap('立即支付');
  await phone.tap('完成');
  await phone.page.getByRole('heading', { name: '支付成功' }).waitFor();
  await phone.see(amount);
  const [order] = await phone.requests('createAppOrder');
  return JSON.stringify(order!.body);
}

journey(
  'a product bought in a live room becomes a paid order for the chosen variant',
  { user: 'anna' },
  async phone => {
    await enterRoom(phone);
    await button(phone, '购物袋').tap();
    await phone.atRest('供应商：木语家居');
    // The list loads more as it is scrolled, so it is swiped until its end mark exists. A count of
    // 0 means another swipe.
    await phone.until(async () => {
      await swipe(phone.page, [200, 760], [200, 260]);
      return phone.page.getByText('已经到底了~').count();
    });
    // Wait first: a tap during the list's momentum scrolling would only stop it.
    await phone.atRest('已经到底了~');
    // This point is above the sheet, and a tap there closes it.
    await phone.page.touchscreen.tap(180, 120);
    await phone.page.getByTestId('shop').waitFor({ state: 'detached' });

    await button(phone, '购物袋').tap();
    const order = await buy(phone, 33, '2880.50');
    assert.match(order, /"productId":"33"/);
    // The order names the room and its anchor, so the purchase can be traced to this live.
    assert.match(order, /1\|88001\|anchor-88001\|/);

    // The room's page has closed, but the room continues in a floating window, so the anchor still counts the viewer.
    await phone.tap('暂不联系');
    await button(phone, '返回直播间').waitFor();
    const state = () => anchor(phone);
    const before = (await state()).heartbeats[ANNA]!;
    // Two more heartbeats are needed: after 5, the wait ends at 7. A single one could have been
    // under way when the page closed.
    await phone.until(async () => (await state()).heartbeats[ANNA]! > before + 1);
    assert.ok((await state()).viewers.includes(ANNA));
    await button(phone, '关闭直播小窗').tap();
    await phone.until(async () => !(await state()).viewers.includes(ANNA));
  },
);

journey(
  'the user can seek, like and buy in a replay, which restarts when the user swipes back to it',
  { user: 'anna' },
  async phone => {
    const { page } = phone;
    await enterRoom(phone);
    // Three swipes from the first room lead past two others to the replay.
    for (const name of ['大川工长', '佳音选材', '周亦安']) {
      await swipeOn(phone);
      await seesRoom(phone, name);
    }
    const likes = Number(await button(phone, '点赞').innerText());
    for (let tap = 0; tap < 3; tap++) await button(phone, '点赞').tap();

    await page.mouse.move(180, 400);
    // Paused, so that playback does not move the position away from where the seek puts it.
    await button(phone, '暂停').tap();
    const bar = await restingPlace(page.getByLabel('播放进度'));
    // Drags along the bar to 80 % of its width: on a bar 300 pixels wide, from 10 to 240. The
    // check below accepts values between 76 and 84.
    await swipe(page, [bar.x + 10, bar.y + 24], [bar.x + 0.8 * bar.width, bar.y + 24]);
    await phone.until(async () => Math.abs((await position(phone)) - 80) < 4);

    await swipeOn(phone);
    await seesRoom(phone, '苏念');
    await swipe(page, [200, 150], [200, 700]);
    await seesRoom(phone, '周亦安');
    // The likes given before must still be counted after the replay has been left and opened
    // again.
    await phone.until(async () => Number(await button(phone, '点赞').innerText()) === likes + 3);
    // Each of the two visits to the replay counts as one view.
    await phone.until(async () => (await phone.requests('roomCase/7004/updateViewCount')).length === 2);
    await phone.until(async () => (await position(phone)) > 0);

    await button(phone, '购物袋').tap();
    assert.match(await buy(phone, 35, '3380.00'), /"productId":"35"/);
  },
);

journey(
  'a replay that fails to load shows an error and plays after a retry',
  { user: 'anna' },
  async phone => {
    phone.expectError(/500/);
    await phone.spoil({ path: '*.mp4', status: 500, times: 1 });
    await phone.open('live/publiceLiveListReplayDetails');
    await button(phone, '视频无法播放，重试').tap();
    // The position moves beyond 0 only if the retry has loaded the video and it plays.
    await phone.until(async () => (await position(phone)) > 0);
  },
);

journey('a landscape replay rotates in full screen and pauses if covered', { user: 'anna' }, async phone => {
  const { page } = phone;
  // The feed may hold other players, so the video is found by its source.
  const video = page.locator('video[src*="pipes"]');
  const plays = (isWanted: boolean) =>
    phone.until(async () => (await video.evaluate((it: HTMLVideoElement) => !it.paused)) === isWanted);
  /** Moves the mouse to show the controls, which hide after a while. */
  async function wake() {
    await page.mouse.move(180, 400);
    await page.mouse.move(180, 420);
  }
  await phone.open();
  await phone.tap('施工');
  await phone.tap('水电走线避坑指南');
  await seesRoom(phone, '顾明远');

  // Opens the anchor's page above the replay, which has to pause while covered and go on after the
  // return.
  await button(phone, '顾明远').tap();
  await plays(false);
  await page.goBack();
  await plays(true);

  await wake();
  await button(phone, '暂停').tap();
  await button(phone, '全屏').tap();
  await button(phone, '返回').waitFor();
  const bar = await restingPlace(page.getByLabel('播放进度'));
  // The controls may hide between two steps, so each attempt wakes them first. The drag goes down
  // because the bar stands upright in the rotated view, and repeating it is harmless, since it
  // ends at the same 80 %.
  await phone.until(async () => {
    await wake();
    await swipe(page, [bar.x + 24, bar.y + 10], [bar.x + 24, bar.y + 0.8 * bar.height]);
    return Math.abs((await position(phone)) - 80) < 4;
  });
  // In full screen this swipe must change nothing. Going back then leaves full screen, not the
  // replay, and the position must still be near 80.
  await swipeOn(phone);
  await page.goBack();
  await seesRoom(phone, '顾明远');
  assert.ok(
    Math.abs((await position(phone)) - 80) < 4,
    'the swipe in full screen has moved the feed or the replay',
  );
  // Outside full screen, the same swipe moves the feed on and removes the replay's player.
  await swipeOn(phone);
  await video.waitFor({ state: 'detached' });
});
