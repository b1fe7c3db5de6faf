/*
 * Follows the stages of a building project, on the page that lists them and on the one that shows
 * the items of a single stage. What the videos do is read as one text, such as `walls still, pipes
 * plays`, so comparing the whole text also rules out a further video. Swipes between stages go
 * through `reach`, which lets the pager settle before the next step. Faults are set for a path and
 * lifted by naming the path again without a status.
 */
import assert from 'node:assert/strict';

import { tab } from './finders';
import { restingPlace } from './fingers';
import { journey } from './harness';
import type { Phone } from './phone';
import { watchVideos } from './videos';

/**
 * Waits for the title and then for the pager. During a swipe the lists of two stages can exist at
 * once, and a locator for `items` would be ambiguous. Zero is accepted too, since an empty or
 * failed stage has no list. The title may be just the beginning, as `7 木作工程` also matches when a
 * count follows.
 */
const reach = async (phone: Phone, title: string) => {
  await phone.page.getByTestId('subtitle').getByText(title).waitFor();
  await phone.until(async () => (await phone.page.getByTestId('items').count()) <= 1, 'the pager to rest');
};

journey(
  'the stage that was tapped last scrolls to the top, only its video plays, and its rows open the items',
  { user: 'anna' },
  async phone => {
    const { page } = phone;
    const films = await watchVideos(page);
    await phone.open('/buildProgressPage');
    await phone.atRest('现场核对图纸与尺寸');
    // Dispatched events skip the scrolling and the pauses of a real tap, so the second click
    // arrives while the page may still be moving to the first stage.
    await tab(phone, '橱柜安装').dispatchEvent('click');
    await tab(phone, '拆改工程').dispatchEvent('click');
    await phone.until(async () => (await films()) === 'walls plays');
    assert.match(await page.getByRole('tab', { selected: true }).innerText(), /拆改工程/);
    // The stage has stopped with its top at 132 pixels.
    assert.equal(Math.round((await page.getByTestId('stage 2').boundingBox())!.y), 44 + 72 + 16);

    await page.getByTestId('stage 3').getByLabel('播放视频').tap();
    await phone.until(async () => (await films()) === 'walls still, pipes plays');

    await phone.tap('建筑垃圾装袋清运');
    await phone.see('垃圾未在当天清运');
    // The page that opens covers both videos, and neither may go on playing beneath it.
    await phone.until(async () => (await films()) === 'walls still, pipes still');
    // The list has scrolled to the row that was tapped: the third item starts in the upper part of
    // the 812 pixels.
    await phone.until(
      async () => (await page.getByTestId('item 3').boundingBox())!.y < 500,
      'the third item',
    );
  },
);

journey('a card whose video fails to load shows its cover again', { user: 'anna' }, async phone => {
  const films = await watchVideos(phone.page);
  phone.expectError(/status of 404/);
  await phone.spoil({ path: '/storage/sites/walls.mp4', status: 404 });
  await phone.open('/buildProgressPage');
  const badge = phone.page.getByTestId('stage 2').getByLabel('播放视频');
  await badge.tap();
  // The badge also shows before the tap takes effect. Waiting for the request first makes sure
  // that the badge seen next is the one that came back after the failure.
  await phone.until(async () => (await phone.requests('walls.mp4')).length);
  await badge.waitFor();
  await phone.spoil({ path: '/storage/sites/walls.mp4' });
  await badge.tap();
  await phone.until(async () => (await films()) === 'walls plays');
});

journey(
  'the videos of a stage share one player, which can seek, and is removed when a photo shows',
  { user: 'anna' },
  async phone => {
    const { page } = phone;
    const films = await watchVideos(page);
    const [first, second] = [page.getByTestId('item 1'), page.getByTestId('item 2')];
    await phone.open('/buildProgressDetailPage');
    // Unfolds the item and folds it again. The locators are looked up anew for each tap, so the
    // second one finds the button in its changed state.
    await first.getByRole('button', { expanded: false }).tap();
    await first.getByRole('button', { expanded: true }).tap();

    await first.getByLabel('播放视频').tap();
    await phone.see(/00:00:0\d \/ 00:00:24/);
    await first.getByLabel('暂停').tap();
    // The mouse works with coordinates of the window, so the slider must have stopped moving
    // before its place is read.
    const slider = await restingPlace(first.getByLabel('播放进度'));
    await page.mouse.move(slider.x + 20, slider.y + 22);
    await page.mouse.down();
    await page.mouse.move(slider.x + slider.width * 0.75, slider.y + 22, { steps: 12 });
    await page.mouse.up();
    // Three quarters of 24 seconds are about 18. The pattern accepts anything from 10 seconds on,
    // as the exact value depends on where the finger lands on the track.
    await phone.see(/00:00:[12]\d \/ 00:00:24/);
    // Seeking must not start a paused video.
    assert.equal(await films(), 'pipes still');

    await second.getByText('视频', { exact: true }).tap();
    await second.getByLabel('暂停').waitFor();
    await first.getByLabel('播放视频').waitFor();
    // Still a single entry: the player has moved to the second item, and the first one shows its
    // play button again.
    assert.equal(await films(), 'pipes plays');

    await second.getByLabel('全屏').tap();
    // The subtitle rests at 16 pixels from the left. A page sliding in above it shifts it or
    // removes it, and a missing box counts as well.
    await phone.until(
      async () => (await page.getByTestId('subtitle').boundingBox())?.x !== 16,
      'the page above',
    );
    // The text may go on, as the page above can add a video of its own.
    assert.match(await films(), /^pipes plays/);
    await page.goBack();
    await page.getByLabel('服务群').tap();
    await phone.until(async () => (await films()) === 'pipes still');
    await page.goBack();

    await first.getByRole('tab').nth(1).tap();
    // An empty text means that no video is left, not even a paused one.
    await phone.until(async () => (await films()) === '');
    await first.getByLabel('查看照片').tap();
    await phone.see(/2\s*\/\s*4/);
  },
);

journey('a failed request for the service group shows the actual error', { user: 'anna' }, async phone => {
  phone.expectError(/status of 502/);
  await phone.open('/buildProgressPage');
  await phone.page.getByLabel('服务群').waitFor();
  // Set after the page has loaded, so that the fault meets the request caused by the tap.
  await phone.spoil({ path: '/app/chatgroup/v2/list', status: 502 });
  await phone.page.getByLabel('服务群').tap();
  await phone.see('无效的服务器请求.请稍后重试.');
  // A failed request must not be taken for the answer that the user is not in the group.
  assert.equal(await phone.page.getByText('您不在该群').count(), 0);
});

journey(
  'the user can swipe past an empty stage, and retry one that has failed to load',
  { user: 'anna' },
  async phone => {
    phone.expectError(/status of 503/);
    await phone.spoil({ path: '/app/projectReport/type/500105', status: 503 });
    // Passes on the real reply with its list of items emptied, so this stage loads properly but
    // has nothing to show.
    await phone.page.route('**/app/projectReport/type/500106*', async route => {
      const reply = await route.fetch();
      const { data, ...rest } = await reply.json();
      await route.fulfill({ response: reply, json: { ...rest, data: { ...data, items: [] } } });
    });
    await phone.open('/buildProgressPage');
    await phone.tap('吊顶龙骨安装');
    await reach(phone, '7 木作工程 (3/3)');
    await phone.atRest('工人：2人');
    // A finger moving down leads to the previous stage, one moving up to the next.
    await phone.drag(200, 700);
    await reach(phone, '6 养护期');
    await phone.drag(200, 700);
    await reach(phone, '5 泥瓦工程');
    await phone.atRest('刷新重试');
    await phone.spoil({ path: '/app/projectReport/type/500105' });
    await phone.tap('刷新重试');
    await phone.see('工人：3人');

    // A drag scrolls the list first, and changes the stage only at its end.
    const list = phone.page.getByTestId('items');
    await phone.drag(700, 300);
    await phone.until(() => list.evaluate(it => it.scrollTop > 100));
    await reach(phone, '5 泥瓦工程');
    await phone.atRest('工人：3人');
    // Jumps to the end of the list, since the browser limits the value to the furthest position.
    // From there the next drag up has nothing left to scroll and turns to the next stage.
    await list.evaluate(it => (it.scrollTop = it.scrollHeight));
    await phone.atRest('工人：3人');
    await phone.drag(700, 200);
    await reach(phone, '6 养护期');
    await phone.drag(700, 200);
    await reach(phone, '7 木作工程');
  },
);
