/*
 * Tests the pages that show cases: illustrated texts, panoramas and videos, with their likes and
 * comments. Most journeys open a page, act on it and compare the counters on its buttons before
 * and after, such as 261 and 262. Slow, missing or hostile content is staged with `phone.spoil` or
 * the browser's `route`, which has to happen before the content is requested. `write` sends a
 * comment from an open or closed input field, and `players` checks how many videos exist and how
 * many of them play.
 */
import assert from 'node:assert/strict';

import { button } from './finders';
import { journey } from './harness';
import type { Phone } from './phone';

/**
 * Waits until the field has closed, which says nothing about success: after a failed request the
 * field is closed too, and the text is kept on a button for another try.
 */
async function write(phone: Phone, text: string) {
  const field = phone.page.getByRole('textbox');
  await field.tap();
  await phone.page.keyboard.insertText(text);
  await button(phone, '发送').tap();
  await field.waitFor({ state: 'detached' });
}

/** Waits until this number of players exists, and this number of them plays. */
const players = (phone: Phone, alive: number, playing: number) =>
  phone.page.waitForFunction(wanted => {
    // The function runs in the page and gets one argument, so both counts are joined: one video
    // that is playing gives "1 1", and one that is paused "1 0".
    const all = [...document.querySelectorAll('video')];
    return `${all.length} ${all.filter(it => !it.paused).length}` === wanted;
  }, `${alive} ${playing}`);

journey(
  'the user collects a case, and writes and deletes a reply to a reply',
  { user: 'anna' },
  async phone => {
    await phone.open();
    await button(phone, /^89㎡马卡龙客厅/).tap();
    await phone.see('2141人浏览');
    await phone.see(/^屋主想要一个/);
    await button(phone, '收藏 261').tap();
    await button(phone, '已收藏 262').waitFor();

    await phone.tap('展开5条回复');
    // Tapping a reply, not the comment above it, makes the new text a reply to a reply. That is
    // why it later starts with "回复" and a name.
    await phone.tap(/学到了，谢谢$/);
    await write(phone, '我也学到了');
    await phone.see('评论 (22)');
    await phone.tap('展开6条回复');
    // Held for 900 ms, so that it counts as a long press, which offers "删除" instead of opening the
    // input field.
    await phone.page.getByText(/^回复 .+ 我也学到了$/).click({ delay: 900 });
    await phone.tap('删除');
    await phone.tap('确定');
    await button(phone, '评论 21').waitFor();

    await button(phone, '返回').tap();
    // The page of the case must be gone first, because its own counter could otherwise be taken
    // for the one in the list.
    await phone.page.getByText('评论 (21)').waitFor({ state: 'detached' });
    await phone.page.getByText('262', { exact: true }).waitFor();
  },
);

journey('photos of a case that failed to load are retried when the network is back', async phone => {
  const photos = /\/storage\/cases\//;
  phone.expectError(/ERR_FAILED/);
  await phone.open();
  // Set after the start page has opened, so the failures begin with the requests that follow.
  await phone.page.route(photos, it => it.abort());
  await button(phone, /^89㎡马卡龙客厅/).tap();
  // While a picture is missing, its name shows in its place: a second "厨房" below the heading.
  const kitchens = phone.page.getByText('厨房', { exact: true });
  await phone.until(async () => (await kitchens.count()) === 2, 'the name of the picture');
  // The block is lifted while the phone is offline, so the return of the network is what triggers
  // the successful retry.
  await phone.goOffline();
  await phone.page.unroute(photos);
  await phone.goOffline(false);
  await phone.until(async () => (await kitchens.count()) === 1, 'the picture');
});

journey('the visible part of a case does not move while the photos above it load', async phone => {
  await phone.open();
  // Phones have no scroll anchoring, so switch it off in the browser.
  await phone.page.addStyleTag({ content: '* { overflow-anchor: none !important }' });
  // The function given to a promise runs at once, so `letCome` already resolves `isLate` when the
  // first photo is requested. Until it is called, the photos stay pending.
  let letCome = () => {};
  const isLate = new Promise<void>(resolve => (letCome = resolve));
  await phone.page.route(/\/storage\/cases\//, it => isLate.then(() => it.continue()));
  await button(phone, /^89㎡马卡龙客厅/).tap();
  const comments = phone.page.getByRole('heading', { name: '评论 (21)' });
  await comments.scrollIntoViewIfNeeded();
  await phone.atRest(comments);
  const place = () => comments.evaluate(it => it.getBoundingClientRect().top);
  // The scroll height of the heading's parent, which grows when photos above the heading take up
  // more room than was reserved for them.
  const length = () => comments.evaluate(it => it.parentElement!.scrollHeight);
  const before = [await place(), await length()] as const;

  letCome();
  // Without this proof that the layout has grown by more than 300, the comparison of positions
  // would also pass if no photo had arrived.
  await phone.until(async () => (await length()) > before[1] + 300, 'the upright photos');
  await phone.atRest(comments);
  assert.ok(Math.abs((await place()) - before[0]) < 2, `from ${before[0]} to ${await place()}`);
});

journey('a long text mounts only the photos near the visible part', async phone => {
  // An upright picture inside the address itself needs no request. Forty copies make the text far
  // longer than the window.
  const drawing = '<svg xmlns="http://www.w3.org/2000/svg" width="300" height="400" />';
  const content = `<img src="data:image/svg+xml,${encodeURIComponent(drawing)}" />`.repeat(40);
  const body = JSON.stringify({ code: 1, data: { id: 7001, name: '案例', content } });
  await phone.spoil({ path: '/app/case/v2/queryById', status: 200, body });
  await phone.open('/casePictureDetailsPage');
  const photos = phone.page.getByTestId('image-success');
  // Of the 40 photos, between 4 and 19 may be mounted: enough to fill the window, but clearly not
  // the whole text.
  const areFew = async () => (await photos.count()) > 3 && (await photos.count()) < 20;
  await phone.until(areFew, 'the first photos');
  const comments = phone.page.getByRole('heading', { name: /^评论/ });
  await comments.scrollIntoViewIfNeeded();
  // The last mounted photo must end below the upper edge of the window. If the mounted photos had
  // stayed at the start of the text, it would lie far above.
  const isSeen = async () =>
    (await areFew()) && (await photos.last().evaluate(it => it.getBoundingClientRect().bottom > 0));
  await phone.until(isSeen, 'the last photo');
});

journey('a comment that fails to send can be retried and is posted once', { user: 'anna' }, async phone => {
  phone.expectError(/503/);
  await phone.open();
  await phone.page.getByRole('button', { name: '电视墙别再贴瓷砖了' }).first().tap();
  await button(phone, '说点什么吧').tap();
  await phone.see('0条评论');
  await button(phone, '说点什么吧').tap();
  await phone.spoil({ path: '/app/caseComment/save', status: 503, times: 1 });
  await write(phone, '沙发');
  await phone.see('服务器暂无响应');
  await button(phone, '沙发').waitFor();

  await button(phone, '发送').tap();
  await phone.see('1条评论');
  await button(phone, '说点什么吧').waitFor();
  assert.equal(await phone.page.getByRole('textbox').count(), 0);
  // One failed and one successful request, which fits the single comment that the page counts.
  assert.equal((await phone.requests('caseComment/save')).length, 2);
});

journey('a visitor can view a case, and is asked to log in to like it', async phone => {
  await phone.open('/casePictureDetailsPage');
  await phone.see('2141人浏览');
  await button(phone, '点赞 348').tap();
  await phone.see(/登录/);
  // The login must be asked for before anything is sent, so the list of requests is empty.
  assert.deepEqual(await phone.requests('/app/like'), []);
});

journey('scripts in the text of a case do not run, and the official author has a profile', async phone => {
  phone.expectError(/404/);
  // Three ways to run a script: a script element, the error handler of a picture that does not
  // exist, and a link inside an unknown tag, which is tapped below.
  const content = `<script>window.hit = 1</script><img src="/static/none.png" onerror="window.hit = 1" />
    <custom_tag><a href="javascript:window.hit = 1">链接</a></custom_tag>`;
  const body = JSON.stringify({ code: 1, data: { id: 7001, name: '案例', content } });
  await phone.spoil({ path: '/app/case/v2/queryById', status: 200, body });
  await phone.open('/casePictureDetailsPage');
  await phone.see('官方');
  await phone.tap('链接');
  // Asks whether the variable exists at all, so its value does not matter.
  assert.equal(await phone.page.evaluate(() => 'hit' in window), false);
  await button(phone, '作者主页').tap();
  await phone.see('三大服务体系：');
});

journey(
  'the user changes the room of a panorama and comments on it, on a small phone',
  { user: 'anna', height: 667 },
  async phone => {
    await phone.open();
    await phone.page
      .getByRole('button', { name: /^封闭厨房改开放/ })
      .first()
      .tap();
    await phone.see('4095人正在浏览');
    await button(phone, '厨房').tap();
    await phone.see('空间选择');
    await button(phone, '书房').tap();
    await phone.page.frameLocator('iframe').getByRole('img', { name: '书房' }).waitFor();
    await phone.page.getByText('空间选择').waitFor({ state: 'detached' });
    await button(phone, '书房').waitFor();

    await button(phone, '评论 4').tap();
    await phone.see('4条评论');
    await button(phone, '说点什么吧').tap();
    await write(phone, '像真的一样');
    await phone.see('5条评论');
    // The window is 667 high; the extra 0.5 allows for rounding of the layout.
    const send = (await button(phone, '发送').boundingBox())!;
    assert.ok(send.y + send.height <= 667.5, 'the input field reaches below the window');
    await button(phone, '关闭').tap();
    await button(phone, '评论 5').waitFor();

    await button(phone, /￥/).tap();
    // "%7C" is an encoded "|", so the page is opened with `originType=4|7003|||3011`. The empty
    // places in between must be kept.
    await phone.page.locator('iframe[src*="originType=4%7C7003%7C%7C%7C3011"]').waitFor();
  },
);

journey(
  'only the visible video plays, also behind its comments, and it pauses while another page covers it',
  { user: 'anna' },
  async phone => {
    await phone.open('/commonVideoListPage');
    await phone.see('3118人正在浏览');
    // The answer to the like arrives only after the user has moved on to the next video. The first
    // video must still show 962 instead of 961 on return.
    await phone.spoil({ path: '/app/like', delay: 1500 });
    await button(phone, '点赞 961').tap();
    await phone.drag(600, 100);
    await phone.see('7026人正在浏览');
    // The first number shows that the video that was left has no player any more, not just a
    // paused one.
    await players(phone, 1, 1);
    await button(phone, '点赞 1513').waitFor();
    await phone.drag(150, 650);
    await button(phone, '已点赞 962').waitFor();

    await button(phone, '评论 20').tap();
    await phone.see('20条评论');
    await players(phone, 1, 1);
    await phone.page
      .getByRole('button', { name: /的主页$/ })
      .first()
      .tap();
    // Another page pauses the video but keeps its player, while the comments before left it
    // playing.
    await players(phone, 1, 0);
    await phone.page.goBack();
    await players(phone, 1, 1);
    await button(phone, '关闭').tap();

    await button(phone, '作者主页').tap();
    await players(phone, 1, 0);
  },
);

journey(
  'a slow video plays once it has loaded, leaves full screen by "back", and after another page continues by one tap',
  { user: 'anna' },
  async phone => {
    // The delay holds for each video of this journey, so `players` also proves that playback
    // begins without a tap after the wait.
    await phone.spoil({ path: '/storage/videos/*', delay: 1500 });
    await phone.open('/commonVideoListPage');
    await players(phone, 1, 1);
    await phone.drag(600, 100);
    await phone.see('7026人正在浏览');
    await players(phone, 1, 1);

    await phone.page.mouse.move(100, 300, { steps: 3 });
    await button(phone, '全屏').tap();
    // Must leave full screen only: the page and its button "全屏" have to remain.
    await phone.page.goBack();
    await button(phone, '全屏').waitFor();

    await button(phone, '作者主页').tap();
    await players(phone, 1, 0);
    await phone.page.goBack();
    // The button must rest first, since the tap would otherwise fall into the transition between
    // the pages.
    await phone.atRest(button(phone, '作者主页'));
    // The large button in the middle. The control bar has a button with the same name, but hides after a while.
    await phone.page.getByRole('button', { name: '播放', exact: true }).first().tap();
    await players(phone, 1, 1);
  },
);

journey('a video that fails to load can be retried, and one that never loads can be closed', async phone => {
  phone.expectError(/404/);
  await phone.spoil({ path: '/storage/videos/cases/bedroom_french_wide.mp4', status: 404 });
  // A delay far longer than the journey lasts, so for the test this video never loads.
  await phone.spoil({ path: '/storage/videos/cases/living_room_french.mp4', delay: 600_000 });
  await phone.open('/commonVideoListPage');
  await button(phone, '视频无法播放，重试').waitFor();
  // The same path without a status or a delay is served normally again, so the retry can succeed.
  await phone.spoil({ path: '/storage/videos/cases/bedroom_french_wide.mp4' });
  await button(phone, '视频无法播放，重试').tap();
  await players(phone, 1, 1);

  // Moving the mouse shows the controls.
  await phone.page.mouse.move(100, 300, { steps: 3 });
  // A click without a position hits the middle of the slider, hence the expected share of 0.5.
  await phone.page.getByRole('slider').click();
  const share = await phone.page.evaluate(() => {
    const { currentTime, duration } = document.querySelector('video')!;
    return currentTime / duration;
  });
  assert.ok(
    Math.abs(share - 0.5) < 0.1,
    `a tap on the middle of the bar should seek to the middle of the video, not to ${share}`,
  );

  await phone.drag(600, 100);
  // The second video is still waiting for its file and has no player yet, but "返回" must work all
  // the same.
  await players(phone, 0, 0);
  await button(phone, '返回').tap();
  await button(phone, '返回').waitFor({ state: 'detached' });
});
