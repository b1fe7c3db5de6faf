import { watchVideos } from '../../e2e/videos';
import type { Measure } from '../bench';
import { fling } from '../fling.mjs';
import { LONGEST_TASK, watchTasks } from '../task_watcher';

const OBSERVE = `
  window.mostPlaying = 0;
  setInterval(() => {
    const playing = films.filter(it => it.src.includes('/sites/') && !it.paused);
    mostPlaying = Math.max(mostPlaying, playing.length);
  }, 20);`;

/** Flings and jumps through the twelve stages of a construction report, then leaves the page. */
export const benchStages: Measure = async (_page, _address, turnOn) => {
  const phone = await turnOn({ user: 'anna' });
  const { page } = phone;
  const films = await watchVideos(page);
  await phone.open('/buildProgressPage');
  await phone.atRest('现场核对图纸与尺寸');
  const tabs = await page.getByRole('tablist').last().getByRole('tab').elementHandles();
  // The Home tab below has to finish its start first.
  await page.waitForTimeout(2000);
  await page.evaluate(OBSERVE);
  const longestTask = await watchTasks(page);

  const devTools = await page.context().newCDPSession(page);
  for (const direction of [-1, -1, -1, -1, 1, 1, 1, 1]) await fling(devTools, page, direction);
  await phone.atRest('现场核对图纸与尺寸');
  for (const index of [11, 1, 2, 4, 8, 2]) {
    await tabs[index]!.dispatchEvent('click');
    await page.waitForTimeout(1800);
  }
  await phone.until(async () => (await films()).includes('pipes plays'));
  const longest = await longestTask();
  const mostPlaying = await page.evaluate<number>('mostPlaying');

  await page.goBack();
  await page.getByTestId('stages').waitFor({ state: 'detached' });
  return {
    'longest task, ms': [longest, LONGEST_TASK],
    'videos that play at once': [mostPlaying, 1],
    'players alive after the page': [(await films()).split(', ').filter(Boolean).length, 0],
  };
};

/** Switches a camera to full screen and back three times. */
export const benchFullScreen: Measure = async (_page, _address, turnOn) => {
  const phone = await turnOn({ user: 'anna' });
  await phone.open('/buildingSiteDetailPage');
  await phone.see(/S1001/);
  for (let round = 0; round < 3; round++)
    for (const label of ['全屏', '退出全屏']) await phone.page.getByLabel(label, { exact: true }).tap();
  const starts = await phone.page.evaluate<number>(
    `channels.calls.filter(it => it.method === 'startToPlay').length`,
  );
  return { 'starts of the stream': [starts, 1] };
};
