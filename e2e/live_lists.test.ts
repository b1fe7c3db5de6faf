/*
 * Follows users through the home page and the lists of live rooms, from muted previews to the
 * floating window that remains after leaving a room. The journeys act on the app through `phone`
 * and end a room from the server's side with `live`. Whether a stream runs is read from the page's
 * `video` element: `seesVideo` needs real progress, and `seesNoVideo` needs the element to be
 * gone. Failures are set up with `spoil` before the step that triggers the request.
 */
import assert from 'node:assert/strict';

import { restingPlace } from './fingers';
import { journey } from './harness';
import { seesRoom } from './live_room';
import type { Phone } from './phone';

const ROOM = 88001;
const live = (phone: Phone, living: boolean) => phone.sandbox('live', { roomId: ROOM, living });

/** Waits until the video of a live room is playing. */
const seesVideo = ({ page }: Phone) =>
  page.waitForFunction(() => {
    const video = document.querySelector('video');
    // The width is 0 until the video's metadata has loaded, and the time shows that playback
    // advances instead of resting on its first frame.
    return !!video && !video.paused && video.videoWidth > 0 && video.currentTime > 0.3;
  });
/**
 * A paused or hidden video does not satisfy this: the element must have left the document.
 */
const seesNoVideo = ({ page }: Phone) => page.locator('video').waitFor({ state: 'detached' });

journey(
  'a preview plays muted, and only while it is visible on the home page',
  { user: 'anna' },
  async phone => {
    const { page } = phone;
    // Leaving a preview aborts its stream, which the browser reports as a failed request.
    const isLeft = () => page.waitForEvent('requestfailed', it => it.url().includes('/live/preview_'));
    await phone.open();
    await seesVideo(phone);
    assert.ok(await page.locator('video').evaluate((it: HTMLVideoElement) => it.muted));

    // The wait is listed first so that it listens before the tap. Started afterwards, it could
    // miss the event.
    await Promise.all([isLeft(), phone.tap('更多')]);
    await seesNoVideo(phone);
    await page.goBack();
    await seesVideo(phone);

    await phone.tap('消息');
    await seesNoVideo(phone);
    await phone.tap('首页');
    await seesVideo(phone);

    await phone.tap('施工');
    await phone.see('防水到底刷几遍');
    await phone.tap('推荐');
    await seesVideo(phone);
  },
);

journey('a live room that ends in its preview is replaced by the next one', { user: 'anna' }, async phone => {
  await phone.open();
  await seesVideo(phone);
  await live(phone, false);
  await seesNoVideo(phone);

  // The ended room is still listed by its title, so a tap on it must report the end instead of
  // opening the room.
  await phone.tap('奶油风客厅配色课');
  await phone.see('直播已结束');
  // The next live room has moved to the first place.
  await seesVideo(phone);
  // `allTextContents` does not wait, so the list must have settled before this line. The wait for
  // the next video takes care of that.
  const [first] = await phone.page.getByText(/人在看$/).allTextContents();
  assert.equal(first, '3264人在看');
});

journey('the list of live rooms loads to its end after a failed request', { user: 'anna' }, async phone => {
  const { page } = phone;
  const toEnd = () => page.mouse.wheel(0, 5000);
  await phone.open('live/liveList');
  await phone.see('周亦安'); // not a title, since the home page below shows the same titles
  // Set after the first rooms have loaded, so that the failure hits the request for more of them.
  // It happens once, which lets the retry succeed.
  await phone.spoil({ path: '/app/publicRoom/roomMedia', status: 503, times: 1 });
  phone.expectError(/503/);
  // The wheel scrolls whatever is under the mouse, so the mouse must be above the list first.
  await page.mouse.move(180, 500);
  await toEnd();
  await phone.tap('加载失败，请点击重试');
  await page.getByText('加载失败，请点击重试').waitFor({ state: 'detached' });
  // Each loaded part makes the list longer, so one scroll does not reach the end. A count of 0
  // makes `until` scroll again.
  await phone.until(async () => {
    await toEnd();
    return page.getByText('开放式厨房怎么排').count();
  });
  await toEnd();
  await phone.see('已经到底了~');

  await phone.tap('施工');
  await phone.tap('防水到底刷几遍');
  // Inert content takes no input. The wait ends when the first inert element contains the tapped
  // title, which means that something else has taken over from the list.
  await page.waitForFunction(() =>
    document.querySelector('[inert]')?.textContent?.includes('防水到底刷几遍'),
  );
});

journey('a swipe changes between the categories of live rooms', async phone => {
  const { page } = phone;
  const devTools = await page.context().newCDPSession(page);
  const swipe = async (from: number, to: number) => {
    // The protocol wants no touch points at `touchEnd`, hence the empty list if `x` is missing.
    const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', x?: number) =>
      devTools.send('Input.dispatchTouchEvent', {
        type,
        touchPoints: x === undefined ? [] : [{ x, y: 400 }],
      });
    await touch('touchStart', from);
    // Small steps make this a drag and not a jump: from 330 to 60, the first move goes to about
    // 311 and the last to exactly 60.
    for (let step = 1; step <= 14; step++) await touch('touchMove', from + ((to - from) * step) / 14);
    await touch('touchEnd');
  };
  const seesTab = (name: string) => page.getByRole('tab', { name, selected: true }).last().waitFor();
  await phone.open('live/liveList');
  await phone.see('赵大川');
  // Two swipes to the left lead to the third category, so that the swipe back below has to end at
  // the second one.
  for (const name of ['设计', '材料']) {
    await swipe(330, 60);
    await seesTab(name);
    await phone.atRest(/./);
  }
  await swipe(60, 330);
  await seesTab('设计');
});

journey(
  'a live room opens at the second tap if its first check has failed',
  { user: 'anna' },
  async phone => {
    await phone.open('live/liveList');
    await phone.see('赵大川'); // not a title, since the home page below shows the same titles
    await phone.spoil({ path: '/app/live/7002', status: 500, times: 1 });
    phone.expectError(/500/);
    await phone.tap('跟着工长逛工地');
    await phone.see('服务器处理异常.请稍后重试.');
    // This count does not wait, but the error message is already visible. A failed check must not
    // be taken for the end of the room.
    assert.equal(await phone.page.getByText('直播已结束').count(), 0);
    await phone.tap('跟着工长逛工地');
    await seesRoom(phone, '大川工长');
  },
);

journey('a visitor sees the live rooms, and is asked to log in to enter one', async phone => {
  await phone.open('live/liveList');
  await phone.see('赵大川'); // not a title, since the home page below shows the same titles
  await phone.tap('跟着工长逛工地');
  await phone.see(/登录/);
  // The path is the beginning of the one that is spoiled above for the same room, so the login
  // must be asked for before the room is requested.
  assert.deepEqual(await phone.requests('/app/live/7'), []);
});

journey('a live room continues in a movable floating window', { user: 'anna' }, async phone => {
  const { page } = phone;
  // Hides the global `window` within this journey: here it is the floating window's button.
  const window = page.getByRole('button', { name: '返回直播间' });
  const drag = async (x: number, y: number) => {
    // The place is read at rest, or the mouse could press beside a window that is still moving.
    const box = await restingPlace(window);
    await page.mouse.move(box.x + 40, box.y + 70);
    await page.mouse.down();
    await page.mouse.move(box.x + 40 + x, box.y + 70 + y, { steps: 30 });
    await page.mouse.up();
    const after = (await window.boundingBox())!;
    return [Math.round(after.x), Math.round(after.y)];
  };
  await phone.open('/_gallery/live');
  await phone.tap('离开直播间');
  await seesVideo(phone);

  // The drag asks for 600 pixels downwards, but the window stops at this place near the bottom
  // right.
  assert.deepEqual(await drag(60, 600), [288, 696]);
  // From 288, a move by -330 would end at -42, so an x of 0 shows that the window is held at the
  // left edge. From 696, a move by -400 gives 296, which is within the range below.
  const [x, y] = await drag(-330, -400);
  assert.equal(x, 0);
  assert.ok(y! > 290 && y! < 340, `${y}`);

  await page.getByRole('button', { name: '关闭直播小窗' }).tap();
  await seesNoVideo(phone);

  await phone.tap('打开了别的页面');
  await phone.tap('离开直播间');
  await seesVideo(phone);
  // Leaving the room a second time must not add a second player.
  assert.equal(await page.locator('video').count(), 1);
  await live(phone, false);
  await window.waitFor({ state: 'detached' });
});
