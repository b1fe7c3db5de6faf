import { watchFilms } from '../../e2e/films';
import type { Measure } from '../bench';
import { fling } from '../fling.mjs';

const OBSERVE = `
  window.found = { longestTask: 0, mostPlaying: 0 };
  new PerformanceObserver(list => {
    for (const { duration } of list.getEntries()) found.longestTask = Math.max(found.longestTask, duration);
  }).observe({ type: 'longtask' });
  setInterval(() => {
    const playing = films.filter(it => it.src.includes('/sites/') && !it.paused);
    found.mostPlaying = Math.max(found.mostPlaying, playing.length);
  }, 20);`;

/** Flings and jumps through the twelve stages of a report, then leaves. */
export const benchStages: Measure = async (_page, _address, turnOn) => {
  const phone = await turnOn({ user: 'anna' });
  const { page } = phone;
  const films = await watchFilms(page);
  await phone.open('/buildProgressPage');
  await phone.atRest('现场核对图纸与尺寸');
  const tabs = await page.getByRole('tablist').last().getByRole('tab').elementHandles();
  // The home page below has to finish its own start first.
  await page.waitForTimeout(2000);
  await page.evaluate(OBSERVE);

  const devTools = await page.context().newCDPSession(page);
  for (const direction of [-1, -1, -1, -1, 1, 1, 1, 1]) await fling(devTools, page, direction);
  await phone.atRest('现场核对图纸与尺寸');
  for (const index of [11, 1, 2, 4, 8, 2]) {
    await tabs[index]!.dispatchEvent('click');
    await page.waitForTimeout(1800);
  }
  await phone.until(async () => (await films()).includes('pipes plays'));
  const { longestTask, mostPlaying } = await page.evaluate<{ longestTask: number; mostPlaying: number }>(
    'found',
  );

  await page.goBack();
  await page.getByTestId('stages').waitFor({ state: 'detached' });
  return {
    'longest task, ms': [longestTask, 50],
    'films that play at once': [mostPlaying, 1],
    'players alive after the page': [(await films()).split(', ').filter(Boolean).length, 0],
  };
};

/** Takes a camera to full screen and back, three times. */
export const benchFullScreen: Measure = async (_page, _address, turnOn) => {
  const phone = await turnOn({ user: 'anna' });
  await phone.open('/buildingSiteDetailPage');
  await phone.see(/S1001/);
  for (let round = 0; round < 3; round++)
    for (const label of ['全屏', '退出全屏']) await phone.page.getByLabel(label, { exact: true }).tap();
  const starts = await phone.page.evaluate<number>(
    `farEnds.calls.filter(it => it.method === 'startToPlay').length`,
  );
  return { 'starts of the stream': [starts, 1] };
};
