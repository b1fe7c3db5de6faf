/*
 * Exercises the picture gallery, the video players, a pager, the recorder and two pickers with
 * touch, mouse and wheel. After a gesture, the tests wait for the state that has to follow, mostly
 * through the page counter, pictureAt or videoIs, so a running animation is not mistaken for the
 * result. The expected positions belong to a screen 375 pixels wide and 812 high.
 */
import assert from 'node:assert/strict';

import { button } from './finders';
import { restingPlace, slide, swipe } from './fingers';
import { journey } from './harness';
import type { Phone } from './phone';

const SAMPLES = '/_gallery/viewers';
/**
 * Skips pictures inside a hidden element, so that a neighbour hidden in this way is not measured
 * in place of the picture on show.
 */
const ON_SHOW = 'img[alt="图片"]:not([aria-hidden="true"] img)';

/** Waits until the visible picture has loaded and stopped at this place with this width. */
const pictureAt = ({ page }: Phone, left: number, width: number) =>
  page.waitForFunction(
    ([selector, left, width]) => {
      const picture = document.querySelector<HTMLImageElement>(selector);
      // Without a picture, or before it has loaded, box is falsy and the wait goes on. The
      // tolerance allows for fractions of a pixel: for a width of 375, 374.5 passes and 374 does
      // not.
      const box = picture?.complete && picture.getBoundingClientRect();
      return box && Math.abs(box.left - left) < 0.6 && Math.abs(box.width - width) < 0.6;
    },
    [ON_SHOW, left, width] as const,
  );

const videoIs = ({ page }: Phone, state: 'playing' | 'paused') =>
  page.waitForFunction(wanted => {
    const video = document.querySelector('video');
    // Playback must have begun in both cases, so a video that has not started yet does not pass as
    // paused.
    return video && video.currentTime > 0 && video.paused === (wanted === 'paused');
  }, state);

journey('gallery pictures can be turned by finger, mouse and wheel, saved, and swiped away', async phone => {
  const { page } = phone;
  await phone.open('/live/photoViewGallery');
  await phone.see('3/5');
  await pictureAt(phone, 0, 375);
  await swipe(page, [330, 400], [60, 400]);
  await phone.see('4/5');
  await pictureAt(phone, 0, 375);

  // Starts far below the first swipe. The distance between the two must not count as a pull down.
  await page.mouse.move(40, 690);
  await page.mouse.down();
  // The steps produce moves along the way, as a real drag does, instead of one jump of 300 pixels.
  await page.mouse.move(340, 690, { steps: 15 });
  await page.mouse.up();
  await phone.see('3/5');
  await page.mouse.wheel(-120, 0);
  await phone.see('2/5');
  await pictureAt(phone, 0, 375);

  // The wait has to begin before the tap, or a download that starts quickly would be missed.
  const download = page.waitForEvent('download');
  await button(phone, '保存图片').tap();
  assert.equal((await download).suggestedFilename(), 'kitchen_modern_wide.webp');
  await phone.see('已保存到：相册');

  await swipe(page, [180, 400], [180, 750]);
  await page.getByText('2/5').waitFor({ state: 'detached' });
});

journey('a zoomed picture follows the finger, and the next one appears at its edge', async phone => {
  const { page } = phone;
  const width = async () => (await page.locator(ON_SHOW).boundingBox())!.width;
  await phone.open('/live/photoViewGallery');
  await pictureAt(phone, 0, 375);
  // Two fingers, each with its start and end. Their distance grows from 70 to 310 pixels, more
  // than four times, while the check below asks for less than twice the width of 375 and so leaves
  // room for a limit on the zoom.
  await slide(page, [
    [
      [150, 400],
      [30, 400],
    ],
    [
      [220, 400],
      [340, 400],
    ],
  ]);
  assert.ok((await width()) > 700, `${await width()} wide after a pinch`);

  // In a zoomed picture this swipe only moves the picture, so the counter must stay at 3/5.
  await swipe(page, [300, 400], [100, 400]);
  await phone.see('3/5');
  // How many swipes lead to the picture's edge depends on the zoom, so this repeats until the next
  // picture appears. After six tries it gives up, and the following line reports the failure.
  for (let tries = 0; tries < 6 && !(await page.getByText('4/5').count()); tries++)
    await swipe(page, [350, 400], [30, 400]);
  await phone.see('4/5');
  await pictureAt(phone, 0, 375);

  await page.mouse.move(0, 400);
  // A vertical wheel zooms, whereas the horizontal one in the journey above turned the page. The
  // double click then restores the width of 375.
  await page.mouse.wheel(0, -300);
  await page.waitForFunction(it => document.querySelector(it)!.getBoundingClientRect().width > 400, ON_SHOW);
  await page.mouse.dblclick(180, 400);
  await pictureAt(phone, 0, 375);
  await page.touchscreen.tap(180, 400);
  await page.getByText('4/5').waitFor({ state: 'detached' });
});

journey('withdrawn pictures leave the gallery, and the visible one can no longer be saved', async phone => {
  const { page } = phone;
  await phone.open(SAMPLES);
  await phone.tap('撤回图片');
  await phone.see('"小王"撤回了一条消息');
  await phone.see('2/3');
  await phone.tap('取消');
  await page.getByRole('dialog').waitFor({ state: 'detached' });
  await pictureAt(phone, 0, 375);
  assert.match((await page.locator(ON_SHOW).getAttribute('src'))!, /bedroom_japandi/);
  // The gallery is still open after 取消, so the button can be tapped, but it must have no effect.
  await button(phone, '保存图片').tap();
  await button(phone, '关闭').tap();
  await page.getByTestId('veil').waitFor({ state: 'detached' });
  // Checked after the gallery has closed, so a message that comes a little after the tap is
  // noticed too.
  assert.equal(await page.getByText(/已保存|下载中/).count(), 0);

  await phone.tap('撤回视频');
  await phone.tap('确定');
  await page.locator('video').waitFor({ state: 'detached' });
});

journey('broken or missing pictures and videos show an error and can be closed', async phone => {
  const { page } = phone;
  phone.expectError(/404/);
  await phone.open(SAMPLES);
  await phone.tap('坏图片');
  // Asks for a second error text, so one broken picture is not enough. A text outside the visible
  // area counts as well, as it only has to be attached.
  await page.getByText('图片加载失败').nth(1).waitFor({ state: 'attached' });
  await button(phone, '保存图片').tap();
  await phone.see('保存失败');
  await page.getByText('下载中...').waitFor({ state: 'detached' });
  await button(phone, '关闭').tap();

  await phone.tap('坏视频');
  await button(phone, '视频无法播放，重试').waitFor();
  await button(phone, '返回').tap();
  await page.locator('video').waitFor({ state: 'detached' });

  await page.route('**/site_visit.mp4', () => {}); // never answers
  await phone.open('/live/liveStreamPlayPage');
  // The request hangs, so the video neither starts nor fails. The user must see progress and still
  // be able to leave.
  await page.getByRole('progressbar').waitFor();
  await button(phone, '返回').tap();
  await page.locator('video').waitFor({ state: 'detached' });
});

journey('the video preview seeks, pauses, rotates, and restores the brightness', async phone => {
  const { page } = phone;
  // A tap while the panel is still open might close it, so this first waits until it has gone by
  // itself and then calls it up again.
  const showPanel = async () => {
    await page.getByRole('slider').waitFor({ state: 'detached' });
    await page.touchscreen.tap(180, 250);
    await page.getByRole('slider').waitFor();
  };
  await phone.open('/live/liveStreamPlayPage');
  await videoIs(phone, 'playing');
  await page.mouse.dblclick(180, 250);
  await videoIs(phone, 'paused');

  await swipe(page, [300, 200], [300, 600]);
  const volume = await page.locator('video').evaluate((it: HTMLVideoElement) => it.volume);
  // The swipe covers 400 of 812 pixels, about half the height, so about half of the full volume
  // should be left.
  assert.ok(volume > 0.45 && volume < 0.6, `volume ${volume}`);
  // The same movement on the left side dims the picture through the #shade element, which must be
  // gone once the page has closed.
  await swipe(page, [80, 200], [80, 400]);
  await page.locator('#shade').waitFor();

  await showPanel();
  // Both ends of the swipe are worked out from this box, so the bar must have stopped moving
  // before it is measured.
  const bar = await restingPlace(page.getByRole('slider'));
  const y = bar.y + bar.height / 2;
  await swipe(page, [bar.x + 5, y], [bar.x + bar.width / 2, y]);
  // The middle of 25 seconds is 12.5, which the label shows as 00:12.
  await phone.see('00:12/00:25');

  await showPanel();
  await button(phone, '全屏').tap();
  await page.waitForFunction(() => document.querySelector('video')!.offsetWidth === 812);
  // The first step back only leaves full screen, which brings the width from 812 back to 375. The
  // second one closes the page.
  await page.goBack();
  await page.waitForFunction(() => document.querySelector('video')!.offsetWidth === 375);
  await page.goBack();
  await page.locator('video').waitFor({ state: 'detached' });
  await page.locator('#shade').waitFor({ state: 'detached' });
});

journey('the media viewer plays a video when the user swipes to it', async phone => {
  const { page } = phone;
  await phone.open('commonMediaListPage');
  await phone.see('2026-03-02');
  await pictureAt(phone, 0, 375);
  await swipe(page, [330, 400], [60, 400]);
  await phone.see('2/4');
  await videoIs(phone, 'playing');
  await swipe(page, [330, 400], [60, 400]);
  await phone.see('3/4');
  await videoIs(phone, 'playing');
  // Tells the second video from the first. The locator accepts a single match only, so this would
  // also fail if the earlier video were still in the document.
  assert.match((await page.locator('video').getAttribute('src'))!, /living_room/);
});

journey('an inline video pauses while it is open in full screen, and then continues', async phone => {
  const { page } = phone;
  await phone.open(SAMPLES);
  await phone.tap('页内视频');
  await phone.see('00:00 / 00:25');
  await button(phone, '播放').tap();
  await videoIs(phone, 'playing');
  await button(phone, '全屏').tap();
  await videoIs(phone, 'paused');
  // Nothing is tapped after going back, so the inline video has to continue by itself.
  await page.goBack();
  await videoIs(phone, 'playing');
});

journey('a swipe scrolls the list in a pager to its end before it turns to the next page', async phone => {
  const { page } = phone;
  await phone.open(SAMPLES);
  const { y } = (await page.getByTestId('pages').boundingBox())!;
  // The finger travels 180 pixels within the pager, measured from the pager's top edge.
  const up = () => swipe(page, [180, y + 190], [180, y + 10]);
  await up();
  await phone.see(/^停在2$/);
  assert.equal(await page.getByText('第1页第1行').count(), 0);
  await up();
  await page.waitForFunction(top => {
    // A parent with the same text comes earlier in the document, so the last match is the
    // innermost element, the row itself.
    const last = [...document.querySelectorAll('div')].findLast(it => it.textContent === '第2页第8行');
    return last && last.getBoundingClientRect().bottom < top + 201;
  }, y);
  // The list used up this swipe for its own scrolling, so the third page must not appear yet.
  assert.equal(await page.getByText('第3页第1行').count(), 0);
  // A touch while the list is still gliding only stops it.
  await phone.until(() => up().then(() => page.getByText('第3页第1行').count()));
  await phone.see(/^停在3$/);
  // The wheel acts where the mouse is, so the mouse has to be over the pager first.
  await page.mouse.move(180, y + 100);
  await page.mouse.wheel(0, -120);
  await phone.see(/^停在2$/);

  await phone.see('3行，高60');
  await phone.tap('滚动');
  await phone.see('停在300处');
});

journey('the recorder writes an audible file of the right length', async phone => {
  const { page } = phone;
  await phone.open(SAMPLES);
  await phone.tap('录音');
  // Stops only after the level has reached at least 0.1, so the file is sure to contain something
  // to hear.
  await phone.see(/^音量0\.[1-9]/);
  await phone.tap('停止');
  await phone.see(/^录了/);
  const sound = await page.evaluate(async () => {
    const folder = await (await navigator.storage.getDirectory()).getDirectoryHandle('cache');
    const file = await (await folder.getFileHandle('sample.wav')).getFile();
    // The browser's own decoder rejects a malformed file and gives a length that does not depend
    // on what the app reports.
    const heard = await new AudioContext().decodeAudioData(await file.arrayBuffer());
    return { seconds: heard.duration, isAudible: heard.getChannelData(0).some(it => Math.abs(it) > 0.002) };
  });
  assert.ok(sound.isAudible);
  // Cuts off the two characters 录了, and parseFloat ignores what follows the number: a text such as
  // 录了1.5秒 gives 1.5.
  const told = parseFloat((await page.getByText(/^录了/).innerText()).slice(2));
  assert.ok(Math.abs(told - sound.seconds) < 0.06, `${told} s told, ${sound.seconds} s in the file`);
  await phone.tap('试听');
  await phone.see('放完了');
});

journey('the user picks a region, and an item of a bubble menu', async phone => {
  const { page } = phone;
  await phone.open(SAMPLES);
  await phone.tap('选择城市');
  await phone.see('深圳市');
  await page.getByTestId('region-index').getByText('Z').tap();
  // The row may be in the document without being in view, so its position has to show that the
  // index scrolled the list to it.
  await page.waitForFunction(() => {
    const row = [...document.querySelectorAll('button')].find(it => it.textContent?.startsWith('浙江'));
    return row && row.getBoundingClientRect().top < innerHeight;
  });
  await phone.tap(/^浙江/);
  await phone.tap('杭州市');
  // The second click arrives when the choice has already been made. It must neither change the
  // region nor keep the dialog open.
  await page.getByText('西湖区').dblclick();
  await phone.see(/杭州市 西湖区 330106$/);
  await page.getByRole('dialog').waitFor({ state: 'detached' });

  await phone.tap('气泡菜单');
  await phone.see('删除');
  await phone.tap('删除');
  await phone.see('已删除');
});
