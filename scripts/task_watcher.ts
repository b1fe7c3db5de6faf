import type { Page } from 'playwright-core';

/** The longest time in milliseconds for which a task may block the main thread. */
export const LONGEST_TASK = 50;

/** Starts to observe the page. The returned function returns the longest task so far, in milliseconds. */
export async function watchTasks(page: Page) {
  const seen = await page.evaluateHandle(() => {
    const seen = { longest: 0 };
    new PerformanceObserver(list => {
      for (const { duration } of list.getEntries()) seen.longest = Math.max(seen.longest, duration);
    }).observe({ type: 'longtask' });
    return seen;
  });
  return async () => (await seen.jsonValue()).longest;
}
