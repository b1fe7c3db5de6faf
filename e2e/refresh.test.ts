import { journey } from './harness';
import type { Phone } from './phone';

/** Moves a finger up or down the list. */
async function drag({ page }: Phone, from: number, to: number) {
  const devTools = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove', y: number) =>
    devTools.send('Input.dispatchTouchEvent', { type, touchPoints: [{ x: 180, y }] });
  await touch('touchStart', from);
  for (let step = 1; step <= 15; step++) {
    await touch('touchMove', from + ((to - from) * step) / 15);
    await page.waitForTimeout(16);
  }
  await devTools.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
}

journey('a list refreshes and loads more', async phone => {
  await phone.open('/_gallery/refresh');
  await phone.tap('short');
  await phone.see('Row 3');

  await drag(phone, 250, 480);
  await phone.see('0 pressed, 1 refreshed');
  await phone.page.waitForTimeout(1000); // its result stays for a moment

  await drag(phone, 600, 400);
  await phone.see('Row 13');
});
