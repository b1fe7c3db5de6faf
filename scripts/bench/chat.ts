import type { Page } from 'playwright-core';

import type { Phone } from '../../e2e/phone';
import type { Measure } from '../bench';
import { LONGEST_TASK, watchTasks } from '../task_watcher';

const LOADED = 1000;
/** The number of the newest message: the sandbox numbers the 10,000 messages of its long chat. */
const NEWEST = 10_000;
/** Five screens of the oldest rows, and the newest dozen, which stay mounted. */
const MOST_ROWS = 70;
const ROUNDS = 30;

const listOf = (page: Page) => page.getByRole('list', { name: '聊天记录' });

/** Opens Anna's chat of 10,000 messages and waits for its first page. */
async function openLongChat(anna: Phone) {
  await anna.open();
  await anna.tap('消息');
  await anna.tap('私聊');
  await anna.atRest('周航');
  await anna.tap('周航');
  await listOf(anna.page).getByText('不用特意过来').waitFor();
  await anna.atRest('不用特意过来');
  // Until the images have faded in.
  await anna.page.waitForTimeout(1500);
}

/**
 * Scrolls back frame by frame until the message with this number is visible. Returns the highest number of mounted
 * rows, and the largest distance by which a visible row has moved although nobody scrolled.
 */
function scrollBack(page: Page, seq: number) {
  return listOf(page).evaluate(async (list, seq) => {
    let [mostRows, jump] = [0, 0];
    const end = Date.now() + 120_000;
    while (!list.textContent.includes(`(${seq})`)) {
      if (Date.now() > end) throw new Error('The history has stopped coming');
      list.scrollTop += 90;
      const rows = Array.from(list.querySelectorAll('[role=listitem]'));
      const row = rows.find(it => it.getBoundingClientRect().top < innerHeight / 2);
      const before = row?.getBoundingClientRect().bottom;
      await new Promise(requestAnimationFrame);
      if (row?.isConnected) jump = Math.max(jump, Math.abs(row.getBoundingClientRect().bottom - before!));
      mostRows = Math.max(mostRows, rows.length);
    }
    return { mostRows, jump };
  }, seq);
}

/** The main thread's time in milliseconds for one incoming message. */
async function costOfMessage(anna: Phone, text: string) {
  const devTools = await anna.page.context().newCDPSession(anna.page);
  await devTools.send('Performance.enable', { timeDomain: 'threadTicks' });
  const busyTime = async () => {
    const { metrics } = await devTools.send('Performance.getMetrics');
    return metrics.find(it => it.name === 'TaskDuration')!.value * 1000;
  };
  const start = await busyTime();
  for (let round = 0; round < ROUNDS; round++) {
    await anna.sandbox('im', { user: 'anna', send: { from: 'brask_3002', text: `${text} ${round}` } });
    await anna.page.waitForTimeout(150);
  }
  const cost = ((await busyTime()) - start) / ROUNDS;
  await listOf(anna.page)
    .getByText(`${text} ${ROUNDS - 1}`)
    .waitFor();
  return cost;
}

export const longChat: Measure = async (_, __, turnOn) => {
  const anna = await turnOn({ user: 'anna' });
  await openLongChat(anna);
  const withFew = await costOfMessage(anna, '刚开始');
  const longestSoFar = await watchTasks(anna.page);
  const { mostRows, jump } = await scrollBack(anna.page, NEWEST - LOADED);
  const longestTask = await longestSoFar();
  await listOf(anna.page).evaluate(list => list.scrollTo(0, 0));
  await anna.page.waitForTimeout(1000);
  const withMany = await costOfMessage(anna, '后来');
  return {
    'longest task while scrolling back, ms': [longestTask, LONGEST_TASK],
    // Browsers scroll by whole pixels, but the heights of rows are fractions.
    'jump of a row in sight, px': [jump, 2],
    'most rows mounted': [mostRows, MOST_ROWS],
    'a new message with 20 loaded, ms': withFew,
    'a new message with 1,000 loaded, times that': [withMany / withFew, 2],
  };
};

export const typing: Measure = async (_, __, turnOn) => {
  const anna = await turnOn({ user: 'anna' });
  const { page } = anna;
  await openLongChat(anna);
  await page.getByRole('textbox').tap();
  // React passes new props to an element at each render, even if nothing changes on the screen.
  const propsOfRows = () =>
    listOf(page).evaluateHandle(list =>
      Array.from(
        list.querySelectorAll('[role=listitem] *'),
        it => Object.entries(it).find(([name]) => name.startsWith('__reactProps'))?.[1] as unknown,
      ).filter(Boolean),
    );
  const before = await propsOfRows();
  await page.keyboard.type('好的周经理', { delay: 120 });
  await page.waitForTimeout(600);
  const redrawn = await before.evaluate(
    (old, now) => {
      if (!old.length) throw new Error('No row was found');
      return old.filter(it => !now.includes(it)).length;
    },
    await propsOfRows(),
  );
  return { 'elements of rows rendered by typing': [redrawn, 0] };
};

export const burst: Measure = async (_, __, turnOn) => {
  const anna = await turnOn({ user: 'anna' });
  await openLongChat(anna);
  const longestTask = await watchTasks(anna.page);
  await anna.sandbox('im', { user: 'anna', send: { from: 'brask_3002', text: '在吗', times: LOADED } });
  await listOf(anna.page).getByText(`在吗 ${LOADED}`).waitFor();
  return {
    'longest task while 1,000 messages arrive, ms': await longestTask(),
  };
};
