import assert from 'node:assert/strict';

import { button, gone } from './finders';
import { journey } from './harness';
import type { Phone } from './phone';

async function open(phone: Phone, section: string) {
  await phone.open(`/_gallery/${section}`);
}

const STEPS = 14;

/** Drags a finger down the screen. With `throws` the finger lifts while it moves, otherwise it rests first. */
async function drag({ page }: Phone, from: number, distance: number, { throws = false } = {}) {
  const touches = await page.context().newCDPSession(page);
  const start = Date.now() / 1000;
  const send = (type: 'touchStart' | 'touchMove' | 'touchEnd', step: number) =>
    touches.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: type === 'touchEnd' ? [] : [{ x: 187, y: from + (distance * step) / STEPS }],
      // Fixed timestamps, so that a busy machine does not slow the throw down.
      ...(throws && { timestamp: start + step / 100 }),
    });
  for (let step = 0; step <= STEPS; step++) await send(step ? 'touchMove' : 'touchStart', step);
  if (!throws) await page.waitForTimeout(100);
  await send('touchEnd', STEPS);
}

const wheels = ({ page }: Phone) =>
  page.getByRole('slider').evaluateAll(all => all.map(it => it.getAttribute('aria-valuetext')).join(' '));

async function standsOn(phone: Phone, date: string) {
  await phone.until(async () => (await wheels(phone)) === date, date);
}

journey('a sheet follows the finger, and closes if released below the middle', async phone => {
  await open(phone, 'pickers');
  await phone.tap('打开');
  await phone.atRest('内容');
  await drag(phone, 400, 200); // the sheet is 500 high
  await phone.atRest('内容');
  await phone.see('内容');
  await drag(phone, 400, 300);
  await gone(phone, '内容');

  await phone.tap('打开');
  await phone.atRest('内容');
  await drag(phone, 400, 230, { throws: true });
  await gone(phone, '内容');
});

journey('a day is chosen by touch, mouse wheel and keyboard, up to today', async phone => {
  const { page } = phone;
  await open(phone, 'pickers');
  await phone.tap('1990-06-15');
  await standsOn(phone, '1990年 6月 15日');
  await phone.atRest('1990年');

  await drag(phone, 680, -92); // turns the wheel by two months
  await standsOn(phone, '1990年 8月 15日');
  // A short drag does not count as a tap on the row.
  await drag(phone, 740, -8);
  await phone.atRest('1990年');
  await standsOn(phone, '1990年 8月 15日');
  await page.getByRole('slider', { name: '日' }).hover();
  await page.mouse.wheel(0, 1600);
  await standsOn(phone, '1990年 8月 31日');
  await page.getByRole('slider', { name: '月' }).focus();
  await page.keyboard.press('ArrowDown');
  await standsOn(phone, '1990年 9月 30日');
  // The month passes February while the user holds the day.
  await page.mouse.move(310, 600);
  await page.mouse.down();
  await page.mouse.move(310, 784, { steps: 14 });
  await standsOn(phone, '1990年 9月 26日');
  for (const key of ['PageUp', 'ArrowUp', 'ArrowUp'])
    await page.getByRole('slider', { name: '月' }).press(key);
  await standsOn(phone, '1990年 2月 26日');
  await page.mouse.up();

  const [year, month, day] = await page.evaluate(() => {
    const now = new Date();
    return [now.getFullYear(), now.getMonth() + 1, now.getDate()];
  });
  for (const name of ['年', '月', '日']) {
    await page.getByRole('slider', { name }).hover();
    await page.mouse.wheel(0, 100_000);
  }
  await standsOn(phone, `${year}年 ${month}月 ${day}日`);
  await drag(phone, 740, -200, { throws: true });
  await page.touchscreen.tap(310, 760); // a row below the last day
  await phone.atRest(`${month}月`);
  await phone.tap('确认');
  await phone.see([year, month, day].map(it => String(it).padStart(2, '0')).join('-'));
});

journey('only one menu shows at a time, and a drag closes it', async phone => {
  const { page } = phone;
  await open(phone, 'kit');
  const menu = page.getByRole('menu');
  await page.getByText('菜单2').evaluate((it: HTMLElement) => {
    it.click();
    it.click();
  });
  await menu.waitFor();
  assert.equal(await menu.count(), 1);
  await drag(phone, 700, 60);
  await menu.waitFor({ state: 'detached' });

  await phone.tap(/^菜单2/);
  await menu.waitFor();
  await page.keyboard.press('Escape');
  await menu.waitFor({ state: 'detached' });

  await phone.tap(/^菜单2/);
  await page.getByRole('menuitem', { name: '不推荐此类' }).tap();
  await phone.see('菜单2 不推荐此类');
});

journey('the share sheet closes only when WeChat replies to its own share', { user: 'anna' }, async phone => {
  const { page } = phone;
  const config = JSON.stringify(JSON.stringify({ wechatSharingEnable: '1' }));
  await page.addInitScript(it => {
    if (location.protocol === 'http:') localStorage.setItem('preferences/common_config_info', it);
  }, config);
  const answer = (kind: string) =>
    page.evaluate(it => {
      const { channels } = globalThis as unknown as {
        channels: { send(channel: string, event: object): void };
      };
      channels.send('com.terravo.wechat', { kind: it, code: 0, text: '' });
    }, kind);

  await open(phone, 'kit');
  await phone.tap('分享');
  await phone.tap('新浪微博');
  await phone.tap('取消');
  await phone.see('分享取消');

  await phone.tap('朋友圈');
  await answer('pay');
  await phone.see('微信朋友圈');
  await phone.tap('发送');
  await gone(phone, '朋友圈');

  await phone.tap('分享');
  await phone.tap('微信好友');
  await phone.tap('取消');
  await page
    .getByRole('button', { name: '关闭' })
    .last()
    .tap({ position: { x: 100, y: 100 } });
  await gone(phone, '微信好友');
  await answer('share');
  await page.waitForTimeout(300);
  await phone.see('Broken page');
});

journey('repeated attempts to close a drawer close only the drawer, which returns a result', async phone => {
  const { page } = phone;
  await open(phone, 'kit');
  await phone.tap('打开抽屉');
  await phone.atRest(/^抽屉$/);
  await page.touchscreen.tap(100, 100);
  await page.touchscreen.tap(100, 100);
  await page.evaluate(() => history.back());
  await gone(phone, '抽屉');
  await phone.see('null');

  await phone.tap('打开抽屉');
  await phone.tap('抽屉');
  await phone.see('{"from":"fromCommentDrawer","updateComment":true}');
});

journey('a collapsible text has a button only if it is too long', async phone => {
  const toggles = phone.page.getByRole('button', { name: /展开|收起/ });
  await open(phone, 'kit');
  await toggles.first().tap();
  assert.deepEqual(await toggles.allInnerTexts(), ['收起', '展开']);
  await phone.tap('换一段');
  await phone.see('一行就够。');
  await toggles.nth(1).waitFor({ state: 'detached' });
  await phone.tap('换一段');
  await toggles.nth(1).waitFor();
});

journey('a page that crashes while rendering has a back button', async phone => {
  await open(phone, 'kit');
  phone.expectError(/cannot be drawn/);
  await phone.tap('打开坏页面');
  await phone.see('页面出走了~');
  await phone.tap('返回');
  await gone(phone, '页面丢失');
  await phone.see('Broken page');
});

journey('an incoming call can be refused while a loading overlay shows', { user: 'anna' }, async phone => {
  await phone.open();
  await phone.tap('客服');
  await phone.atRest('人工客服');
  await phone.spoil({ path: '/app/*', delay: 6000 });
  await phone.tap('人工客服');
  await phone.see('排队中...');
  await phone.sandbox('call', { user: 'anna', from: 'designer', video: false });
  await phone.see(/邀请您进行/);
  await button(phone, '挂断').tap();
  await gone(phone, /邀请您进行/);
});
