/*
 * Tests the video player, the slider and the comment field on a gallery page that shows them
 * without the rest of the app. Fingers are simulated with raw touch events in `drag`, because a
 * seek needs a press, several moves and a release. Most results are read from the text that the
 * page displays, such as the time of a video or the last change of the slider. Patterns allow a
 * small range where playback or a finger makes the exact value uncertain.
 */
import assert from 'node:assert/strict';

import { restingPlace } from './fingers';
import { journey } from './harness';
import type { Phone } from './phone';

const open = async (phone: Phone) => {
  await phone.open('/_gallery/media');
};

/** Moves a finger in a straight line. */
async function drag({ page }: Phone, from: [number, number], to: [number, number]) {
  const devTools = await page.context().newCDPSession(page);
  // `share` is the part of the way that the finger has gone. It is compared with undefined because
  // 0 is a valid share, that of the start, while a missing one means that the finger has left the
  // screen.
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', share?: number) =>
    devTools.send('Input.dispatchTouchEvent', {
      type,
      touchPoints:
        share === undefined
          ? []
          : [{ x: from[0] + (to[0] - from[0]) * share, y: from[1] + (to[1] - from[1]) * share }],
    });
  await touch('touchStart', 0);
  // A drag from x 100 to 60 passes 96, 92 and so on, and the last move is exactly at its end.
  for (let step = 1; step <= 10; step++) await touch('touchMove', step / 10);
  await touch('touchEnd');
}

const video = ({ page }: Phone) =>
  page.locator('video').evaluate((it: HTMLVideoElement) => ({
    second: Math.round(it.currentTime),
    isPlaying: !it.paused,
  }));

/**
 * `exact` keeps 全屏 from also matching 退出全屏.
 */
const buttons = ({ page }: Phone, name: string) => page.getByRole('button', { name, exact: true }).last();

async function middleOf(phone: Phone, name: string): Promise<[number, number]> {
  const box = await restingPlace(phone.page.getByRole('slider', { name }).last());
  return [box.x + box.width / 2, box.y + box.height / 2];
}

journey('a video plays, and seeks by finger and by key', async phone => {
  const { page } = phone;
  await open(phone);
  await phone.tap('横屏');
  await phone.see('/ 00:25');
  assert.equal((await video(phone)).isPlaying, true);

  const [x, y] = await middleOf(phone, '播放进度');
  await drag(phone, [x - 40, y], [x, y]);
  // The middle of 25 seconds is 12.5, so the seek lands at 00:12. The pattern goes up to 00:19
  // because the video plays on meanwhile.
  await phone.see(/^00:1[2-9] /);
  await phone.until(async () => (await video(phone)).isPlaying);

  // A click, since a tap right after the swipe would only stop its momentum.
  await buttons(phone, '暂停').click();
  await phone.until(async () => !(await video(phone)).isPlaying);
  // Read after the pause, so that the increase below comes from the key and not from playback.
  const { second } = await video(phone);
  await page.getByRole('slider').last().press('ArrowRight');
  await phone.see(/^00:(1[5-9]|2\d) /);
  assert.ok((await video(phone)).second >= second + 2);

  await buttons(phone, '全屏').tap();
  await phone.see('横着看');
  await phone.atRest('横着看');
  // Measured again, since the bar has another place and direction in full screen.
  const [acrossX, acrossY] = await middleOf(phone, '播放进度');
  await drag(phone, [acrossX, acrossY], [acrossX, acrossY - 120]); // up seeks back, since the video is rotated
  await phone.see(/^00:0[67] /);
  await page.waitForTimeout(400); // or the browser would see a double tap
  await buttons(phone, '退出全屏').tap();
  await phone.see('缩放');
});

journey('a video that fails to load can be retried', async phone => {
  await open(phone);
  await phone.spoil({ path: '/storage/videos/living_room.mp4', status: 503, times: 1 });
  phone.expectError(/503/);
  await phone.tap('竖屏');
  await buttons(phone, '视频无法播放，重试').tap();
  await phone.see('/ 00:10');
  assert.equal((await video(phone)).isPlaying, true);
});

// The loop defines one journey for each format, with the length that its video must show.
for (const [name, duration] of [
  ['HLS', '00:06'],
  ['FLV', '00:10'],
] as const) {
  journey(`plays a video in the format ${name}`, async phone => {
    await open(phone);
    await phone.tap(name);
    // Reaching the first second proves that the format plays, and not merely that its length is
    // known.
    await phone.see(/^00:01 /);
    await phone.see(`/ ${duration}`);
  });
}

journey('the slider moves by finger, mouse and keyboard, but not by a drag beside its thumb', async phone => {
  const { page } = phone;
  await open(phone);
  const slider = page.getByRole('slider');
  const { x, y } = (await slider.boundingBox())!;
  // The track begins 22 pixels inside the box and is 132 pixels long: a share of 0.5 is 88 pixels
  // from the left edge, and a share of 2 lies far beyond the end.
  const place = (share: number): [number, number] => [x + 22 + 132 * share, y + 22];

  // The thumb is at 30, so this drag starts beside it and must do nothing. The next one starts on
  // the thumb, and its text says that the value came from 30, which would differ if the first drag
  // had counted.
  await drag(phone, place(0.8), place(0.2));
  await drag(phone, place(0.3), place(0.6));
  await phone.see(/^5\d 从30到5\d$/);

  await page.mouse.move(...place(0.58));
  await page.mouse.down();
  // The mouse goes far past the track, but the value stops at 100.
  await page.mouse.move(...place(2), { steps: 5 });
  await page.mouse.up();
  await phone.see(/^100 从5\d到100$/);

  await slider.press('ArrowLeft');
  await phone.see(/^90 /);
});

journey('a comment with emoji is kept as a draft and sent', { user: 'anna' }, async phone => {
  const { page } = phone;
  const field = page.getByRole('textbox');
  await open(phone);
  await phone.tap('说点什么吧');
  await field.waitFor();
  // The field turns the codes into images, which is why they are looked up by their alternative
  // text.
  await page.keyboard.type(' 真好[微笑][OK]');
  await field.getByAltText('[OK]').waitFor();
  // One key press removes the whole emoji, not just the last character of its code.
  await page.keyboard.press('Backspace');
  await field.getByAltText('[OK]').waitFor({ state: 'detached' });
  // Just above the sheet.
  await page.touchscreen.tap(100, (await field.boundingBox())!.y - 25);
  await field.waitFor({ state: 'detached' });
  // Closing the sheet must keep the text as a draft without sending it.
  assert.equal(await page.getByText('3:真好').count(), 0);

  // The draft is shown in the bar below. A tap on its emoji opens the field again with the same
  // content.
  await page.getByLabel('[微笑]').last().tap();
  await field.getByAltText('[微笑]').waitFor();
  await page.keyboard.type('啊');
  await phone.tap('发送');
  // The text began with a space, which is missing here: comments are trimmed. The last character
  // follows the emoji, so typing went on at the end of the draft.
  await phone.see('3:真好[微笑]啊');
  await field.waitFor({ state: 'detached' });
});

journey('the field does not interrupt an input method that is composing', { user: 'anna' }, async phone => {
  const { page } = phone;
  const devTools = await page.context().newCDPSession(page);
  await open(phone);
  await phone.tap('说点什么吧');
  await page.getByRole('textbox').waitFor();
  await page.keyboard.type('[微笑]');
  // Each call replaces the unfinished text of the one before, as an input method does while the
  // user types. Normal key presses would insert finished text instead.
  for (const text of ['n', 'ni', 'ni h', 'ni hao'])
    await devTools.send('Input.imeSetComposition', {
      text,
      selectionStart: text.length,
      selectionEnd: text.length,
    });
  await page.getByRole('textbox').getByText('ni hao').waitFor();
  assert.equal(await page.getByText('ni hao').count(), 1); // the bar below does not show unfinished text
  // Commits the final characters in place of the unfinished ones.
  await devTools.send('Input.insertText', { text: '你好' });
  await phone.tap('发送');
  await phone.see('3:[微笑]你好');
});

journey('a comment of more than 500 characters is refused', { user: 'anna' }, async phone => {
  const { page } = phone;
  await open(phone);
  await phone.tap('说点什么吧');
  await page.getByRole('textbox').waitFor();
  await page.keyboard.insertText('好'.repeat(499));
  await page.keyboard.insertText('👍👍');
  // Each thumb has a length of 2, so both would make 503. A length of 501 means that the field
  // took the first one whole, past the limit, and refused the second. Sending then has to fail
  // because of that one extra unit.
  assert.equal((await page.getByRole('textbox').innerText()).length, 501);
  await phone.tap('发送');
  await phone.see('评论不能超过500字');
});
