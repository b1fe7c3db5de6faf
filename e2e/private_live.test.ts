/*
 * Plays a private live room from Anna's side, while the sandbox acts as the host, the caller and
 * the server. The journeys enter by answering an invitation, except the one that goes through the
 * chat. They compare what the page shows with the state of the room that `host` returns, so a
 * button counts as working only once the room has changed too. Entering and leaving take time, so
 * a journey waits for a seat or for the host's picture before it interrupts the room.
 */
import assert from 'node:assert/strict';
import { join } from 'node:path';

import { root } from '../scripts/setup.mjs';
import { list } from './chats';
import { button, pickFiles } from './finders';
import { journey } from './harness';
import type { Phone } from './phone';

const [ANNA, HOST] = ['brask_1001', 'brask_3001'];
const ENDED = '视频沟通服务已结束，感谢您的支持';

/**
 * The room sends `dx`, `dy` and `aspectRatio` as text. `dx` and `dy` are fractions of the plan's
 * size, not pixels.
 */
interface RoomState {
  members: { userId: string; audio: unknown; video: unknown }[];
  marks: { userId: string; dx: string; dy: string; colorTag: number; aspectRatio: string }[];
}

/**
 * Tells the fake host of the room what to do, and returns the state of the room. The commands are in
 * `sandbox/subjects/live/invitations.ts`.
 */
const host = async (phone: Phone, wish: object = {}) =>
  (await phone.sandbox('private_live', { host: 'designer', ...wish })) as unknown as RoomState;

/**
 * Undefined while Anna is not in the room. Waiting for no seat therefore means waiting until she
 * has left, but it would also hold before she has joined.
 */
const ownSeat = async (phone: Phone) => (await host(phone)).members.find(it => it.userId === ANNA);
const picture = ({ page }: Phone, userId: string) => page.getByTestId(`video ${userId}`).first();

async function answerBanner(phone: Phone, how: object = { live: 'designer' }) {
  await phone.sandbox('invite', { user: 'anna', quiet: true, ...how });
  await phone.open();
  // Answering fails until the app has signed in to the chat service.
  await phone.until(async () => {
    // Checked before each tap, so that the loop ends as soon as the room is open and does not look
    // for an answer button that is gone.
    if (await button(phone, '退出视频服务').count()) return true;
    // The short timeout returns control to the loop. With the default one, a single tap on a
    // vanished button would use up the whole time that `until` allows.
    await button(phone, '接听')
      .tap({ timeout: 1000 })
      .catch(() => {});
  });
}

for (const [width, height] of [
  [375, 812],
  [320, 568],
] as const)
  journey(
    `marks at the same place of a shared plan have the same position in portrait and full screen, ${width} wide`,
    { user: 'anna', width, height },
    async phone => {
      const { page } = phone;
      await answerBanner(phone);
      await picture(phone, HOST).waitFor();
      await host(phone, { share: true });
      await button(phone, '开启标记').tap();
      await phone.tap('点击此区域即可标记');

      /** Taps the shared plan at a position in fractions of its size. The marking layer above the plan is as large. */
      async function mark(x: number, y: number) {
        const layer = page.getByTestId('marking layer');
        // The plan is measured on the `div` beside the image, whose background is the picture that
        // gets stretched.
        const plan = page.locator('div:has(> img[src*="shared_plan"]) > div');
        await plan.waitFor();
        const box = (await layer.boundingBox())!;
        // Joins the rounded sides of a box to compare them in one go. A missing box gives an empty
        // text, which never equals that of the layer.
        const sides = (it: typeof box | null) =>
          Object.values(it ?? {})
            .map(Math.round)
            .join();
        await phone.until(async () => sides(await plan.boundingBox()) === sides(box));
        // The picture fills its box in both directions, so a fraction of the layer is the same
        // fraction of the plan.
        assert.equal(await plan.evaluate(it => getComputedStyle(it).backgroundSize), '100% 100%');
        await layer.tap({ position: { x: x * box.width, y: y * box.height } });
        await page.getByTestId('mark').waitFor();
        // Otherwise the next call could take this mark for its own.
        await page.getByTestId('mark').waitFor({ state: 'detached' });
      }
      await mark(0.3, 0.2);
      await button(phone, '全屏').tap();
      // This button disappears in full screen, which shows that the switch has happened before the
      // next mark is made.
      await button(phone, '退出视频服务').waitFor({ state: 'detached' });
      await mark(0.8, 0.3);

      const { marks } = await host(phone, { share: false });
      const seen = marks.map(({ dx, dy, colorTag }) => [
        Number(dx).toFixed(2),
        Number(dy).toFixed(2),
        colorTag,
      ]);
      // Both taps must give the same mark. In portrait, (0.3, 0.2) is sent as it is. In full
      // screen the axes are turned: for the tap at (0.8, 0.3), `dx` is the 0.3 from the top, and
      // `dy` is the distance from the right edge, 1 - 0.8 = 0.2. Two decimals absorb the rounding
      // to pixels.
      assert.deepEqual(seen, Array(2).fill(['0.30', '0.20', 0]));
      // The portrait plan is 9 to 16, or 0.5625. In full screen the ratio is that of the window:
      // 0.4618 for 375 by 812 and 0.5634 for 320 by 568.
      assert.deepEqual(
        marks.map(it => it.aspectRatio),
        ['0.5625', (width / height).toFixed(4)],
      );
      await phone.until(async () => (await page.getByText('您标的是厨房').count()) === 2);
      assert.equal(await button(phone, '关闭标记').count(), 0);
    },
  );

journey(
  'the bar and the card in a chat open the live room, whose end closes the picture that covers it',
  { user: 'anna' },
  async phone => {
    const { page } = phone;
    await phone.sandbox('invite', { user: 'anna', chat: 'designer', quiet: true });
    await phone.open();
    // Declining closes the banner, so that the room can only be entered from the chat.
    await button(phone, '拒绝').tap();
    await phone.tap('消息');
    await phone.tap('私聊');
    await phone.atRest(/^林屿$/);
    await phone.tap('林屿');
    // The card in the list has the same label. Going through the parent of the bar's text picks
    // the one in the bar.
    await page.getByText('视频服务开启中').locator('..').getByText('点击进入').tap();
    await phone.until(async () => (await ownSeat(phone))?.audio);
    await page.goBack();
    await button(phone, '退出视频服务').tap();
    await phone.tap('确定');
    await phone.until(async () => !(await ownSeat(phone)));

    await list(phone).getByText('点击进入').tap();
    await button(phone, '开启摄像头').tap();
    await phone.until(async () => (await ownSeat(phone))?.video);
    await phone.tap('聊点什么吧');
    await page.getByPlaceholder('聊点什么吧').fill('厨房想做开放式');
    await phone.tap('发送');
    await page.getByTestId('private row').getByText('厨房想做开放式').waitFor();
    await page.touchscreen.tap(180, 200);

    await pickFiles(
      phone,
      () => button(phone, '发送图片').tap(),
      join(root, 'sandbox/media/cases/study_cream.webp'),
    );
    await page.getByTestId('private row').getByLabel('图片', { exact: true }).tap();
    await phone.see(/^1 ?\/ ?1$/);

    // A room of another host starts and ends with Anna as its guest. This must not cost her the
    // seat in the designer's room.
    await phone.sandbox('private_live', { host: 'staff', guest: 'anna', living: true });
    await phone.sandbox('private_live', { host: 'staff', living: false });
    assert.ok(await ownSeat(phone));
    await host(phone, { living: false });
    await phone.see(ENDED);
    await phone.tap('返回');
    await page.getByText(ENDED).waitFor({ state: 'detached' });
    // The card in the chat can still be tapped, but only shows that the room has ended.
    await list(phone).getByText('点击进入').tap();
    await phone.see(ENDED);
  },
);

journey('a microphone that was off in the room is still off after a call', { user: 'anna' }, async phone => {
  let answer = () => {};
  // Holds back the reply about the room until `answer` is called, so that the microphone is
  // switched off while the app is still entering.
  const isAllowed = new Promise<void>(resolve => (answer = resolve));
  await phone.page.route(/\/live\/\d+$/, route => void isAllowed.then(() => route.continue()));
  await answerBanner(phone);
  await button(phone, '关闭麦克风').tap();
  answer();
  await phone.page.getByTestId(`member ${ANNA}`).getByLabel('已静音').waitFor();
  // Strictly false, since a missing seat would give undefined: she is in the room, and her
  // microphone is off.
  assert.equal((await ownSeat(phone))?.audio, false);

  await phone.sandbox('call', { user: 'anna', from: 'staff' });
  await button(phone, '接听').tap();
  // The call takes her out of the room. Only then can the host's picture below prove that she has
  // come back.
  await phone.until(async () => !(await ownSeat(phone)));
  await phone.sandbox('call', { user: 'anna', end: true });
  await picture(phone, HOST).waitFor();
  assert.equal((await ownSeat(phone))?.audio, false);
  await button(phone, '开启麦克风').tap();
  await phone.until(async () => (await ownSeat(phone))?.audio);
});

journey('the user leaves the live room when the session expires', { user: 'anna' }, async phone => {
  phone.expectError(/401/);
  await answerBanner(phone);
  // She must have joined first, or the wait for an empty seat below could succeed at once.
  await phone.until(async () => (await ownSeat(phone))?.audio);
  await phone.sandbox('expire', { user: 'anna' });
  await phone.page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  await phone.until(async () => !(await ownSeat(phone)));
  await phone.atRest('登录已过期，请重新登录');
});

journey('a call continues when the live room below it ends', { user: 'anna' }, async phone => {
  await answerBanner(phone);
  await picture(phone, HOST).waitFor();
  await phone.sandbox('call', { user: 'anna', from: 'staff' });
  await button(phone, '接听').tap();
  await phone.see(/^00:0\d$/);
  await host(phone, { living: false });
  const clock = phone.page.getByText(/^00:\d\d$/);
  // Cuts off the minutes: `00:07` gives 7. This works within the first minute, which is all that
  // the pattern of the clock matches.
  const seconds = async () => Number((await clock.innerText()).slice(3));
  const atEnd = await seconds();
  // Asks for two more seconds, such as from 7 to 9, because a single tick could stem from just
  // before the room ended.
  await phone.until(async () => (await seconds()) > atEnd + 1);
  await phone.sandbox('call', { user: 'anna', end: true });
  await phone.see(ENDED);
});

journey(
  'a live room that has ended during a network outage says so when the network is back',
  { user: 'anna' },
  async phone => {
    phone.expectError(/WebSocket/);
    await answerBanner(phone);
    await picture(phone, HOST).waitFor();
    await phone.goOffline();
    await phone.see('连接已断开...');
    // This command goes out from the test and not from the page, so it reaches the sandbox while
    // the browser is offline. The app must already have noticed the outage, or it could still hear
    // of the end directly.
    await host(phone, { living: false });
    await phone.goOffline(false);
    await phone.see(ENDED);
  },
);
