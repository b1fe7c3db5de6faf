import type { Page } from 'playwright-core';

/**
 * Replaces React's DevTools hook, which is called after each commit, and collects the components that were rendered.
 */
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

/** The number of components that each commit renders during `act`. */
export async function drawnDuring(page: Page, act: () => Promise<void>) {
  await page.waitForTimeout(2000);
  await page.evaluate('drawn.length = 0');
  await act();
  const drawn = await page.evaluate<number[]>('drawn.map(it => it.length)');
  if (!drawn.length) throw new Error('React rendered nothing: was COUNTER added before the page was opened?');
  return drawn;
}

export const mostDrawn = async (page: Page, act: () => Promise<void>) =>
  Math.max(...(await drawnDuring(page, act)));

/**
 * The number of different components of a page that are rendered during `act`. Buttons and tabs do not count, since the
 * one under the finger renders its pressed state.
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
  if (!count) throw new Error(`No component of ${pageClass} was rendered`);
  return count;
}
