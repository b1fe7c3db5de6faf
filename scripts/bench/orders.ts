import type { Measure } from '../bench';
import { COUNTER, drawnDuring } from '../draw_counter';

const ORDERS = 500;
const TICKS = 5;
/** A countdown has three boxes and five texts; react-native-web renders each as two components. */
const OWN_COMPONENTS = 15;

/** Scrolls through 500 unpaid orders, each with a countdown. */
export const benchOrders: Measure = async (_page, _address, turnOn) => {
  const ben = await turnOn({ user: 'ben' });
  const { page } = ben;
  const cards = page.getByTestId('order');
  await page.addInitScript(COUNTER);
  await ben.sandbox('orders', { user: 'ben', count: ORDERS });
  await ben.open('/myOrderPage');
  await cards.first().waitFor();

  const commits = await drawnDuring(page, () => page.waitForTimeout(TICKS * 1000));
  const ticks = TICKS * (await page.getByRole('timer').count());
  const perTick = Math.round(commits.reduce((sum, it) => sum + it) / ticks);

  let most = 0;
  await page.mouse.move(180, 500);
  // The last row is Ben's own order, which is older than the 500 others.
  for (let step = 0; !(await page.getByText('TR20260005003').count()); step++) {
    if (step > 3 * ORDERS) throw new Error('The list does not come to its end');
    await page.mouse.wheel(0, 1500);
    await page.waitForTimeout(50);
    most = Math.max(most, await cards.count());
  }
  return {
    'cards mounted': [most, 20],
    'components rendered by a tick of a countdown': [perTick, OWN_COMPONENTS],
  };
};
