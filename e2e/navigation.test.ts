import assert from 'node:assert/strict';

import { button, gone } from './finders';
import { journey } from './harness';
import type { Phone } from './phone';

async function openGallery(phone: Phone) {
  await phone.open('/_gallery/controls');
}

/** Presses the browser's back button, in quick succession if `times` is more than 1. */
async function goBack({ page }: Phone, times = 1) {
  for (let press = 0; press < times; press++) {
    await page.evaluate(() => history.back());
    await page.waitForTimeout(80);
  }
}

/** Taps a button of the top page. Covered pages are hidden from screen readers, and so from `getByRole`. */
const tapButton = ({ page }: Phone, name: string) => page.getByRole('button', { name }).last().tap();

journey(
  'the back button closes dialogs and pages, and asks for a second press before it exits the app',
  {},
  async phone => {
    await openGallery(phone);
    await phone.tap('Confirm');
    await phone.see('删除评论后，将无法撤回');
    await goBack(phone);
    await gone(phone, '删除评论后，将无法撤回');

    await phone.tap('Unknown page');
    await phone.see('页面不存在');
    await goBack(phone, 2);
    await gone(phone, 'Buttons');
    await goBack(phone);
    await phone.see('再按一次退出');

    await phone.page.evaluate(() => history.forward());
    await phone.page.waitForTimeout(500);
    await phone.see('首页');
  },
);

journey('a page is painted below a dialog, but not below another page', async phone => {
  const painted = () =>
    phone.page
      .getByTestId('route')
      .evaluateAll(all => all.map(it => getComputedStyle(it).clipPath === 'none'));
  const isPainted = (...wanted: boolean[]) =>
    phone.until(async () => String(await painted()) === String(wanted), `painted routes: ${wanted}`);
  await openGallery(phone);
  await isPainted(false, true);
  await phone.tap('Unknown page');
  await isPainted(false, false, true);
  await goBack(phone);
  await isPainted(false, true);
  await phone.tap('Confirm');
  await phone.atRest('删除评论后，将无法撤回');
  await isPainted(false, true, true);
});

journey('a page with unsaved changes asks before it closes', async phone => {
  await openGallery(phone);
  await phone.tap('Page that asks first');
  await phone.see('编辑');
  await goBack(phone);
  await phone.tap('取消');
  await gone(phone, '信息还未保存，确认要返回吗？');
  await phone.see('编辑');

  await tapButton(phone, '返回');
  await phone.tap('确定');
  await gone(phone, '编辑');
});

journey('the end of loading closes only the loading overlay', { width: 430, height: 932 }, async phone => {
  await openGallery(phone);
  await phone.tap('Loading under a dialog');
  await phone.see('加载中...');
  await gone(phone, '加载中...');
  await phone.tap('确定');
  await gone(phone, '登录已过期');

  await phone.tap('Loading, then a page');
  await phone.see('页面不存在');
  await gone(phone, '加载中...');
  await goBack(phone);
  await gone(phone, '页面不存在');

  await phone.tap('Loading for an instant');
  await phone.see('加载结束');
  assert.equal(await phone.page.getByText('加载中...').count(), 0);
});

journey('a page that crashes can be closed, and one that fails to load can be retried', async phone => {
  phone.expectError(/This view cannot be drawn/);
  await openGallery(phone);
  await phone.tap('Broken page');
  await tapButton(phone, '返回');

  await phone.tap('Page that loads at the second try');
  await phone.see('详情');
  await tapButton(phone, '刷新重试');
  await phone.see('加载成功');
});

journey('a call can be answered with one tap while a menu is open', { user: 'anna' }, async phone => {
  await phone.open('/_gallery/kit');
  const menu = phone.page.getByText(/^菜单/).first();
  await menu.scrollIntoViewIfNeeded();
  await menu.tap();
  await phone.page.getByRole('menu').waitFor();
  await phone.sandbox('call', { user: 'anna', from: 'designer' });
  // The call's page slides in, and a forced tap does not wait until that is done.
  await phone.atRest(button(phone, '接听'));
  await button(phone, '接听').tap({ force: true });
  await phone.see('通话中');
  await phone.sandbox('call', { user: 'anna', end: true });
});
