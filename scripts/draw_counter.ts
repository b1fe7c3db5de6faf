import type { Page } from 'playwright-core';

/** React tells its developer tools of each commit; this stands in for them and notes the components that drew. */
export const COUNTER = `
  window.drawn = [];
  const collect = (fiber, found) => {
    for (let it = fiber; it; it = it.sibling) {
      if (it.flags & 1) found.push(it);
      if (it.child !== it.alternate?.child) collect(it.child, found);
    }
    return found;
  };
  window.__REACT_DEVTOOLS_GLOBAL_HOOK__ = {
    supportsFiber: true,
    inject: () => 1,
    onCommitFiberRoot: (_, root) => drawn.push(collect(root.current, [])),
  };`;

/** How many components each commit draws while the user acts. */
export async function drawnDuring(page: Page, act: () => Promise<void>) {
  await page.waitForTimeout(2000);
  await page.evaluate('drawn.length = 0');
  await act();
  const drawn = await page.evaluate<number[]>('drawn.map(it => it.length)');
  if (!drawn.length) throw new Error('Nothing was drawn');
  return drawn;
}

export const mostDrawn = async (page: Page, act: () => Promise<void>) =>
  Math.max(...(await drawnDuring(page, act)));

/**
 * How many different components of a page are drawn while the user acts. Buttons and tabs do not count: the one
 * under the finger notes the touch, whether the page scrolls or not.
 */
export async function viewsDrawnDuring(page: Page, pageClass: string, act: () => Promise<void>) {
  await drawnDuring(page, act);
  const count = await page.evaluate<number>(`{
    const isInside = it => !!it && (it.type?.name === '${pageClass}' || isInside(it.return));
    const isPressable = it => ['button', 'tab'].includes(it.memoizedProps?.accessibilityRole);
    const views = new Set();
    for (const it of drawn.flat())
      if (isInside(it) && !isPressable(it) && !views.has(it.alternate)) views.add(it);
    views.size;
  }`);
  if (!count) throw new Error(`Nothing of ${pageClass} was seen to be drawn`);
  return count;
}
