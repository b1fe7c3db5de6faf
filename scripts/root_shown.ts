import type { Page } from 'playwright-core';

/**
 * Returns when the root page was opened, and when the element was first painted on it. The page is rendered below the
 * splash before that; React Navigation marks it as hidden until its route opens.
 */
export const rootShown = (page: Page, selector: string) =>
  page.evaluate<{ opened: number; painted: number }>(`new Promise(resolve => {
    const look = () => {
      const [opening] = performance.getEntriesByName('root opens');
      const found = document.querySelector(${JSON.stringify(selector)});
      if (!opening || !found || found.closest('[aria-hidden="true"]')) return requestAnimationFrame(look);
      // A timeout that is set in an animation frame fires after that frame was painted.
      setTimeout(() => resolve({ opened: opening.startTime, painted: performance.now() }));
    };
    requestAnimationFrame(look);
  })`);
