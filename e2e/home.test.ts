import assert from 'node:assert/strict';

import { gone, tab } from './finders';
import { journey } from './harness';
import type { Phone } from './phone';

const FAULT = '数据出了点儿差错！';

/** The first case of the feed: its card, and the button that collects it. */
const firstCase = ({ page }: Phone) => {
  const collect = page.getByRole('button', { name: /收藏$/ }).first();
  return { collect, card: collect.locator('..') };
};

journey('a visitor looks around and is asked to sign in where that is needed', async phone => {
  const { page } = phone;
  await phone.open();
  await phone.see('大师设计');
  await phone.see('精选推荐');
  assert.equal(await page.getByText('猜你想找').count(), 0);

  // The banners turn by themselves; one that does not show is none for a screen reader.
  await page.getByRole('button', { name: '新房装修季' }).waitFor();
  await page.getByRole('button', { name: '三分钟看懂全屋定制' }).waitFor();
  await page.getByRole('button', { name: '新房装修季' }).waitFor({ state: 'detached' });

  await phone.tap('智能量房');
  await phone.see('敬请期待');
  await phone.tap('大师设计');
  await phone.see('奶油风：被阳光晒软的家');
  await page.goBack();
  // This one has no title bar of the app's.
  await phone.tap('审核报价');
  await page.frameLocator('iframe').getByRole('button', { name: '返回' }).tap();
  await page.locator('iframe').waitFor({ state: 'detached' });

  await firstCase(phone).collect.tap();
  await page.getByLabel('手机号').waitFor();
  assert.deepEqual(await phone.requests('/collection'), []);
});

journey(
  'a user collects a case, finds it collected later, and gives it up',
  { user: 'anna' },
  async phone => {
    await phone.open();
    await phone.see('猜你想找');
    const { collect } = firstCase(phone);
    const before = Number(await collect.innerText());
    await collect.tap();
    await phone.see('收藏成功');
    assert.equal(Number(await collect.innerText()), before + 1);

    await phone.open();
    await phone.page.getByRole('button', { name: '取消收藏' }).first().tap();
    await phone.see('收藏已取消');
    assert.equal(Number(await collect.innerText()), before);
  },
);

const feedIsStored = (phone: Phone) =>
  phone.until(() => phone.page.evaluate(() => localStorage.getItem('cache/model/HomeFrameViewModel')));

journey('the next start shows the feed at once, and nothing moves when all has come', async phone => {
  await phone.open();
  await firstCase(phone).card.waitFor();
  await feedIsStored(phone);

  await phone.spoil({ path: '/app/*', delay: 3000 });
  await phone.open();
  const { card } = firstCase(phone);
  await card.waitFor();
  const asked = (await phone.requests('/app/case/v2/list')).length;
  const place = await card.boundingBox();
  assert.equal(asked, 1, 'the second start has its answer already');
  await phone.until(async () => (await phone.requests('/app/case/v2/list')).length === 2);
  await phone.atRest('大师设计');
  assert.deepEqual(await card.boundingBox(), place);
});

/** Starts anew with her stored feed beneath a splash that stands until `endSplash()`. Her SDK waits for `forgetHer()`. */
async function launchAgain(phone: Phone) {
  await phone.open();
  await phone.see('猜你想找');
  await feedIsStored(phone);
  // The countdown is the last timer of three seconds; the steps of the start have such timers too.
  await phone.page.addInitScript(`{
    const answer = new Promise(resolve => (window.forgetHer = () => resolve(false)));
    window.farEnds = { rules: { 'com.zentro.mcp.plugin/ZLoginPlugin/autoLogin': { answer } } };
    const start = setTimeout;
    let countdown;
    window.setTimeout = (task, time, ...rest) => (time === 3000 ? void (countdown = task) : start(task, time, ...rest));
    window.endSplash = () => ((window.setTimeout = start), countdown());
  }`);
  await phone.page.goto('about:blank');
  await phone.spoil({ path: '/app/case/*', delay: 60_000 });
  await phone.launch();
  await phone.page.getByText('猜你想找').waitFor({ state: 'attached' });
}

async function forgetHer(phone: Phone) {
  await phone.page.evaluate('forgetHer()');
  await phone.until(() => phone.page.evaluate(() => !localStorage.getItem('preferences/loginUserInfo')));
}

async function endSplash(phone: Phone) {
  assert.equal(await tab(phone, '首页').count(), 0, 'the splash still stands');
  await phone.page.evaluate('endSplash()');
  await tab(phone, '首页').waitFor();
}

journey('the feed that waits beneath the splash goes with its user', { user: 'anna' }, async phone => {
  await launchAgain(phone);
  await forgetHer(phone);
  await endSplash(phone);
  await phone.until(async () => !(await phone.page.getByLabel(/收藏$/).count()), 'her feed to go');
});

journey(
  'her recommendations go also when the SDK answers after the splash',
  { user: 'anna' },
  async phone => {
    // What the root page asks for her in the moment in which she goes is refused.
    phone.expectError(/status of 401/);
    await launchAgain(phone);
    await endSplash(phone);
    await forgetHer(phone);
    await gone(phone, '猜你想找');
  },
);

journey('the feed follows the width of the window', async phone => {
  await phone.open();
  const menu = phone.page.getByRole('button', { name: '审核报价' });
  await menu.waitFor();
  await phone.page.setViewportSize({ width: 300, height: 812 });
  await phone.until(
    () => menu.evaluate(it => it.getBoundingClientRect().right <= 300),
    'the last menu to fit',
  );
});

journey('without a network the last feed shows', { serviceWorker: true }, async phone => {
  await phone.open();
  await firstCase(phone).card.waitFor();
  await phone.page.evaluate(() => navigator.serviceWorker.ready.then(() => {}));
  await feedIsStored(phone);

  await phone.goOffline();
  phone.expectError(/Failed to load resource|ERR_/);
  await phone.open();
  await firstCase(phone).card.waitFor();
  await phone.see(FAULT);
  await phone.see('大师设计');
});

journey('a refresh in which one call fails brings all the rest', { user: 'anna' }, async phone => {
  phone.expectError(/500/);
  await phone.open();
  await firstCase(phone).card.waitFor();
  await phone.spoil({ path: '/app/banner/list', status: 500 });
  const before = (await phone.requests('/app/case/v2/list')).length;

  await phone.drag(250, 520);
  await phone.see('刷新失败');
  await phone.see(FAULT);
  assert.equal((await phone.requests('/app/case/v2/list')).length, before + 1);
  await phone.page.getByRole('button', { name: '新房装修季' }).first().waitFor();
  await firstCase(phone).card.waitFor();
});
