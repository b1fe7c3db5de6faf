// The upper and the lower edge of pages.
import assert from 'node:assert/strict';

import { journey } from './harness';

const HOME_INDICATOR = 34;

journey(
  'a page that fails to load has a back button, even if its title bar belongs to the missing content',
  { user: 'anna' },
  async phone => {
    await phone.open();
    await phone.see('猜你想找');
    await phone.goOffline();
    await phone.tap('看工地');
    const failure = phone.page.getByText('网络开小差了，请稍后再试！');
    await failure.waitFor();
    await phone.page.getByRole('button', { name: '返回' }).tap();
    await failure.waitFor({ state: 'detached' });
  },
);

journey('the end of a list can be scrolled above the home indicator', { user: 'anna' }, async phone => {
  const { page } = phone;
  const devTools = await page.context().newCDPSession(page);
  await devTools.send('Emulation.setSafeAreaInsetsOverride', { insets: { bottom: HOME_INDICATOR } });
  await phone.open('/customMaterialPage');
  await phone.see('定制白橡木餐桌');

  const footer = page.getByText('暂时没有更多数据').last();
  await phone.until(async () => {
    await phone.drag(700, 100);
    return footer.isVisible();
  });
  await phone.drag(700, 100);
  await phone.drag(700, 100);
  await phone.atRest(footer);
  const { y, height } = (await footer.boundingBox())!;
  assert.ok(y + height <= page.viewportSize()!.height - HOME_INDICATOR, `the footer ends at ${y + height}`);
});
