import { fling } from '../fling.mjs';
import { LONGEST_TASK, watchTasks } from '../task_watcher.ts';

const ROWS = '[data-testid="row"]';
const FLINGS = 15;
const MOST_ROWS = 40;

/** Flings through the 1,000 rows of a list with pull-to-refresh, and half the way back. */
export async function benchRefreshList(page, address) {
  await page.goto(new URL('/#/_gallery/refresh', address).href);
  await page.reload();
  await page.locator(ROWS).first().waitFor();
  await page.waitForTimeout(1000);
  await page.evaluate(observe, ROWS);
  const longestTask = await watchTasks(page);
  const start = Date.now();
  const devTools = await page.context().newCDPSession(page);
  for (let i = 0; i < FLINGS; i++) await fling(devTools, page, -1);
  for (let i = 0; i < FLINGS / 2; i++) await fling(devTools, page, 1);
  const seconds = (Date.now() - start) / 1000;
  const { frames, mostRows, lastRow } = await page.evaluate(() => window.found);
  return {
    'rows mounted': [mostRows, MOST_ROWS],
    'longest task, ms': [await longestTask(), LONGEST_TASK],
    'last row reached': lastRow,
    'frames a second': Math.round(frames / seconds),
  };
}

/** Runs in the page. Records the number of frames, of rows mounted at once, and of the last row. */
function observe(rows) {
  const found = { mostRows: 0, lastRow: 0, frames: 0 };
  window.found = found;
  const look = () => {
    const mounted = [...document.querySelectorAll(rows)];
    found.frames++;
    found.mostRows = Math.max(found.mostRows, mounted.length);
    found.lastRow = Math.max(found.lastRow, ...mounted.map(it => Number(it.textContent.match(/\d+/))));
    requestAnimationFrame(look);
  };
  look();
}
