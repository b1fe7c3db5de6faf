import type { Page } from 'playwright-core';

/** Milliseconds for which one task may keep a page from doing anything else. */
export const LONGEST_TASK = 50;

/** Watches the page from now on. The function that it answers tells the longest task so far, in milliseconds. */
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
