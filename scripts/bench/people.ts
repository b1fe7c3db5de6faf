import type { Page } from 'playwright-core';

import type { Measure } from '../bench';
import { fling } from '../fling.mjs';
import { LONGEST_TASK, watchTasks } from '../task_watcher';

const FAVORITES = 500;

async function watchAfterStart(page: Page) {
  // The Home tab below has to finish its start first.
  await page.waitForTimeout(2500);
  return watchTasks(page);
}

/** Flings to the last of 500 favourites, all of them selected. */
export const benchFavorites: Measure = async (_page, _address, turnOn) => {
  const phone = await turnOn({ user: 'ben' });
  const { page } = phone;
  await phone.sandbox('favorites', { user: 'ben', count: FAVORITES });
  await phone.open('/myFavorites');
  await page.getByTestId('favorites').waitFor();
  await phone.tap('管理');
  await phone.tap('全选');
  const longestTask = await watchAfterStart(page);

  const devTools = await page.context().newCDPSession(page);
  const boxes = page.getByTestId('favorites').locator('[role=checkbox]');
  let mostCards = 0;
  // At its end the list requests one more page, which is empty.
  for (let flings = 0; !(await phone.requests(`page=${FAVORITES / 20 + 1}&rows=20`)).length; flings++) {
    if (flings > 300) throw new Error('The end of the list was not reached');
    await fling(devTools, page, -1);
    mostCards = Math.max(mostCards, await boxes.count());
  }
  return {
    'favourites: longest task, ms': [await longestTask(), LONGEST_TASK],
    'favourites: cards mounted at once': [mostCards, 24],
    'favourites: cards that are not selected': [await page.locator('[aria-checked=false]').count(), 0],
  };
};

/** Flings down and up the page of a designer, with all cases expanded. */
export const benchHomePage: Measure = async (_page, _address, turnOn) => {
  const phone = await turnOn({ user: 'anna' });
  const { page } = phone;
  await phone.open('/designerHomePage');
  await phone.tap('展开更多案例');
  await page.getByRole('tab', { name: '服务' }).tap();
  const longestTask = await watchAfterStart(page);

  const devTools = await page.context().newCDPSession(page);
  for (let round = 0; round < 3; round++)
    for (const direction of [-1, -1, -1, -1, 1, 1, 1, 1]) await fling(devTools, page, direction);
  return { 'home page: longest task, ms': [await longestTask(), LONGEST_TASK] };
};
