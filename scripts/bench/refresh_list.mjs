const ROWS = '[data-testid="row"]';
const FLINGS = 15;

/** Flings through the 1,000 rows of a refreshing list and half the way back. */
export async function benchRefreshList(page, address) {
  await page.goto(new URL('/#/_gallery/refresh', address).href);
  await page.reload();
  await page.locator(ROWS).first().waitFor();
  await page.waitForTimeout(1000);
  await page.evaluate(observe, ROWS);
  const start = Date.now();
  const devTools = await page.context().newCDPSession(page);
  for (let i = 0; i < FLINGS; i++) await fling(devTools, page, -1);
  for (let i = 0; i < FLINGS / 2; i++) await fling(devTools, page, 1);
  const seconds = (Date.now() - start) / 1000;
  const { frames, ...found } = await page.evaluate(() => window.found);
  return { ...found, framesPerSecond: Math.round(frames / seconds) };
}

/** Runs in the page. */
function observe(rows) {
  const found = { mostRows: 0, lastRow: 0, longestTask: 0, frames: 0 };
  window.found = found;
  new PerformanceObserver(list => {
    for (const { duration } of list.getEntries()) found.longestTask = Math.max(found.longestTask, duration);
  }).observe({ type: 'longtask' });
  const look = () => {
    const mounted = [...document.querySelectorAll(rows)];
    found.frames++;
    found.mostRows = Math.max(found.mostRows, mounted.length);
    found.lastRow = Math.max(found.lastRow, ...mounted.map(it => Number(it.textContent.match(/\d+/))));
    requestAnimationFrame(look);
  };
  look();
}

/** The browser takes the speed of a finger from the times of its moves. */
async function fling(devTools, page, direction) {
  const { width, height } = page.viewportSize();
  const start = Date.now() / 1000;
  const send = (type, move) =>
    devTools.send('Input.dispatchTouchEvent', {
      type,
      timestamp: start + move * 0.008,
      touchPoints: type === 'touchEnd' ? [] : [{ x: width / 2, y: height / 2 + direction * (move - 7) * 30 }],
    });
  await send('touchStart', 0);
  for (let move = 1; move <= 14; move++) await send('touchMove', move);
  await send('touchEnd', 14);
  await page.waitForTimeout(400);
}
