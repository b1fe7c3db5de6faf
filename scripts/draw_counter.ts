import type { Page } from 'playwright-core';

/** React tells its developer tools of each commit; this stands in for them and counts the components that drew. */
export const COUNTER = `
  window.drawn = [];
  const count = fiber => {
    let sum = 0;
    for (let it = fiber; it; it = it.sibling) {
      if (it.flags & 1) sum++;
      if (it.child !== it.alternate?.child) sum += count(it.child);
    }
    return sum;
  };
  window.__REACT_DEVTOOLS_GLOBAL_HOOK__ = {
    supportsFiber: true,
    inject: () => 1,
    onCommitFiberRoot: (_, root) => drawn.push(count(root.current)),
  };`;

/** How many components each commit draws while the user acts. */
export async function drawnDuring(page: Page, act: () => Promise<void>) {
  await page.waitForTimeout(2000);
  await page.evaluate('drawn.length = 0');
  await act();
  const drawn = await page.evaluate<number[]>('drawn');
  if (!drawn.length) throw new Error('Nothing was drawn');
  return drawn;
}

export const mostDrawn = async (page: Page, act: () => Promise<void>) =>
  Math.max(...(await drawnDuring(page, act)));
