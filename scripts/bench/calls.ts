import type { Measure } from '../bench';
import { COUNTER, mostDrawn } from '../draw_counter';

/**
 * Checks that only the clock renders each second in a running call, and that the call does not enter its room again
 * when the user switches the views or minimizes the call.
 */
export const benchCalls: Measure = async (_page, _address, turnOn) => {
  const anna = await turnOn({ user: 'anna' });
  const { page } = anna;
  const press = (name: string) => page.getByRole('button', { name, exact: true }).last().tap();
  await page.addInitScript(COUNTER);
  await anna.sandbox('call', { user: 'anna', from: 'designer', video: true });
  await anna.open();
  await press('接听');
  await anna.see(/^00:0[2-9]$/);
  const drawn = await mostDrawn(page, () => page.waitForTimeout(3000));

  for (const name of ['切换画面', '收起', '返回通话', '切换画面']) await press(name);
  const entries = await page.evaluate<number>(
    `channels.calls.filter(it => it.method === 'enterRoom').length`,
  );
  return { 'components rendered each second': [drawn, 3], 'entries into the room': [entries, 1] };
};
