import type { Measure } from '../bench';
import { COUNTER, mostDrawn } from '../draw_counter';

/** Checks that scrolling the Mine tab renders only its title bar, and typing in a form only the text field. */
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
  return { 'components rendered by a frame of scrolling': [scrolling, 5], 'components a key': [typing, 20] };
};
