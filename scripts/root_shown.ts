import type { Page } from 'playwright-core';

/**
 * When the root page was opened, and when the first picture of it with something in it was done. What waits beneath
 * the splash does not count: the navigator marks it as hidden until its route opens.
 */
export const rootShown = (page: Page, selector: string) =>
  page.evaluate<{ opened: number; painted: number }>(`new Promise(resolve => {
    const look = () => {
      const [opening] = performance.getEntriesByName('root opens');
      const found = document.querySelector(${JSON.stringify(selector)});
      if (!opening || !found || found.closest('[aria-hidden="true"]')) return requestAnimationFrame(look);
      // A task that is set in a frame runs when the frame has been painted.
      setTimeout(() => resolve({ opened: opening.startTime, painted: performance.now() }));
    };
    requestAnimationFrame(look);
  })`);
