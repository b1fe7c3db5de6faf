/*
 * Samples the page's memory during a large download and reports how far its highest value rose
 * above the one before the start.
 */
import type { Measure } from '../bench';

/** In MB: a tenth of the file's size. */
const MOST_GROWTH = 20;

/** Downloads 200 MB and watches the page's memory. */
export const benchLargeFile: Measure = async (_page, _address, turnOn) => {
  const phone = await turnOn({ user: 'anna' });
  const devTools = await phone.page.context().newCDPSession(phone.page);
  const memory = async () => {
    // Garbage is collected first, so that the figure shows what the page still holds. The backing
    // storage adds the contents of array buffers, which lie outside the JavaScript heap.
    await devTools.send('HeapProfiler.collectGarbage');
    const { usedSize, backingStorageSize } = await devTools.send('Runtime.getHeapUsage');
    return (usedSize + backingStorageSize) / 1e6;
  };
  await phone.open('/_gallery/files');
  const row = phone.page.getByText('A file of 200 MB', { exact: true }).locator('..');
  await phone.atRest(row);
  const before = await memory();
  // Starting from the first value keeps the growth from being negative.
  let most = before;
  await row.getByText('下载', { exact: true }).tap();
  while (!(await row.getByText('已下载 100%').isVisible())) {
    if (await row.getByText('下载失败').isVisible()) throw new Error('The download has failed');
    most = Math.max(most, await memory());
    await phone.page.waitForTimeout(200);
  }
  return { 'growth of the memory, MB': [most - before, MOST_GROWTH] };
};
