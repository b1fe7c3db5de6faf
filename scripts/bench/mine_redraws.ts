import type { Page } from 'playwright-core';

import type { Measure } from '../bench';

/** React tells its developer tools of each commit; this stands in for them and counts the components that drew. */
const COUNTER = `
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

/** The most components that one commit draws while the user acts. */
async function mostDrawn(page: Page, act: () => Promise<void>) {
  await page.waitForTimeout(2000);
  await page.evaluate('drawn.length = 0');
  await act();
  const drawn = await page.evaluate<number[]>('drawn');
  if (!drawn.length) throw new Error('Nothing was drawn');
  return Math.max(...drawn);
}

/** Scrolling the Mine tab draws its fading bar alone, and typing in the application form draws that field alone. */
export const benchMineRedraws: Measure = async (_page, _address, turnOn) => {
  const anna = await turnOn({ user: 'anna' });
  const { page } = anna;
  await page.addInitScript(COUNTER);

  await anna.open('/mine');
  await anna.see('更多功能');
  const scrolling = await mostDrawn(page, () => anna.drag(600, 450));

  await anna.open('/designerSettlePage');
  const name = page.getByRole('textbox', { name: '姓名' });
  await name.fill('A');
  const typing = await mostDrawn(page, () => name.pressSequentially('nna Karen', { delay: 50 }));
  return { 'components a frame of scrolling': [scrolling, 5], 'components a key': [typing, 20] };
};
