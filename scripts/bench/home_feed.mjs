import { fling } from '../fling.mjs';
import { rootShown } from '../root_shown.ts';
import { LONGEST_TASK, watchTasks } from '../task_watcher.ts';

const CARD = '[aria-label="收藏"]';
const TABS = '[role="tablist"] [aria-label^="首页"]';
const ROUNDS = 9;
/** The stored feed may take two frames where the empty tab takes one; a third frame is too slow. */
const MOST_TIMES = 2.5;
const CARDS = 1000;
const MOST_CARDS = 60;
const MOST_GROWTH = 10;

/** Compares how fast the app starts with a stored feed and with an empty first tab, while the servers are slow. */
export async function benchStoredFeed(page, address) {
  await page.goto(address);
  await page.locator(CARD).first().waitFor();
  await page.waitForTimeout(1000);
  const spoil = { path: '/app/*', delay: 20_000 };
  await fetch(new URL('/_test/switch', address), {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify(spoil),
  });

  let isEmpty = false;
  await page.route('**/*.js', async route => {
    const reply = await route.fetch();
    const script = await reply.text();
    const body = isEmpty
      ? script.replace(/\([^(),]*(\([^()]*\))?\.HomeFramePage,\{\}\)/, '("div",{})')
      : script;
    await route.fulfill({ response: reply, body });
  });
  const times = { feed: [], empty: [] };
  for (let round = 0; round < ROUNDS; round++) {
    for (const kind of ['feed', 'empty']) {
      isEmpty = kind === 'empty';
      times[kind].push(await timeUntil(page, address, isEmpty ? TABS : CARD));
      if (isEmpty && (await page.locator(CARD).count())) throw new Error('The tab is not empty');
    }
  }
  const [feed, empty] = Object.values(times).map(it => it.sort((a, b) => a - b)[ROUNDS >> 1]);
  return {
    'stored feed, ms': feed,
    'empty tab, ms': empty,
    'times the empty tab': [feed / empty, MOST_TIMES],
  };
}

/** Milliseconds from the opening of the root page, after the splash, until the element was first painted. */
async function timeUntil(page, address, selector) {
  await page.goto('about:blank');
  await page.goto(address, { waitUntil: 'commit' });
  const { opened, painted } = await rootShown(page, selector);
  return painted - opened;
}

/** Counts how often views are measured within five seconds, on an idle home page and on a covered one. */
export async function benchImpressions(page, address) {
  const count = async () => {
    await page.waitForTimeout(2000);
    return page.evaluate(async () => {
      const measure = Element.prototype.getBoundingClientRect;
      let calls = 0;
      Element.prototype.getBoundingClientRect = function () {
        calls++;
        return measure.call(this);
      };
      await new Promise(resolve => setTimeout(resolve, 5000));
      Element.prototype.getBoundingClientRect = measure;
      return calls;
    });
  };
  await page.goto(address);
  await page.locator(CARD).first().waitFor();
  const atRest = await count();
  await page.getByText('更多', { exact: true }).last().tap();
  return { 'measurements at rest': atRest, 'measurements while covered': [await count(), 0] };
}

/** Flings through a thousand cases to the last one, and scrolls back to the top. */
export async function benchWaterfall(page, address) {
  await page.route('**/app/case/v2/list*', async route => {
    const reply = await route.fetch();
    const json = await reply.json();
    const cases = json.data.list;
    json.data.list = Array.from({ length: CARDS }, (_, index) => ({
      ...cases[index % cases.length],
      id: index + 1,
    }));
    json.data.totalPage = 1;
    await route.fulfill({ response: reply, json });
  });
  await page.goto(address);
  await page.locator(CARD).first().waitFor();
  await page.waitForTimeout(2000);
  const devTools = await page.context().newCDPSession(page);
  const heap = async () => {
    await devTools.send('HeapProfiler.collectGarbage');
    return (await devTools.send('Runtime.getHeapUsage')).usedSize / 1e6;
  };
  const heapBefore = await heap();
  await page.evaluate(observe, CARD);
  const longestTask = await watchTasks(page);
  for (let flings = 0; flings < 400 && !(await isAtEnd(page)); flings++) await fling(devTools, page, -1);
  const reachedEnd = await isAtEnd(page);
  const longest = await longestTask();
  const { mostCards } = await page.evaluate(() => window.found);
  await page.evaluate(() => window.feed.scrollTo(0, 0));
  await page.waitForTimeout(1500);
  const growth = (await heap()) - heapBefore;
  if (!reachedEnd) throw new Error('The last case was not reached');
  return {
    'cards mounted': [mostCards, MOST_CARDS],
    'longest task, ms': [longest, LONGEST_TASK],
    'heap before, MB': heapBefore,
    'heap growth, MB': [growth, MOST_GROWTH],
  };
}

const isAtEnd = page =>
  page.evaluate(() => window.feed.scrollTop + window.feed.clientHeight > window.feed.scrollHeight - 5);

/** Runs in the page, and records the highest number of cards that were mounted at once. */
function observe(card) {
  const found = { mostCards: 0 };
  window.found = found;
  window.feed = document.querySelector(card);
  while (window.feed.scrollHeight < 10_000 || getComputedStyle(window.feed).overflowY !== 'auto')
    window.feed = window.feed.parentElement;
  const look = () => {
    found.mostCards = Math.max(found.mostCards, document.querySelectorAll(card).length);
    requestAnimationFrame(look);
  };
  look();
}
