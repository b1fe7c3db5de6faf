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

journey('a visitor can browse, and is asked to log in to collect a case', async phone => {
  const { page } = phone;
  await phone.open();
  await phone.see('大师设计');
  await phone.see('精选推荐');
  assert.equal(await page.getByText('猜你想找').count(), 0);

  // The banners change by themselves, and only the visible one is in the accessibility tree.
  await page.getByRole('button', { name: '新房装修季' }).waitFor();
  await page.getByRole('button', { name: '三分钟看懂全屋定制' }).waitFor();
  await page.getByRole('button', { name: '新房装修季' }).waitFor({ state: 'detached' });

  await phone.tap('智能量房');
  await phone.see('敬请期待');
  await phone.tap('大师设计');
  await phone.see('奶油风：被阳光晒软的家');
  await page.goBack();
  // This page has a back button of its own instead of the app's title bar.
  await phone.tap('审核报价');
  await page.frameLocator('iframe').getByRole('button', { name: '返回' }).tap();
  await page.locator('iframe').waitFor({ state: 'detached' });

  await firstCase(phone).collect.tap();
  await page.getByLabel('手机号').waitFor();
  assert.deepEqual(await phone.requests('/collection'), []);
});

journey(
  'a collected case is still marked after a restart, and can be removed from the favourites',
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

journey('the next start shows the cached feed at once, and the new data does not move it', async phone => {
  await phone.open();
  await firstCase(phone).card.waitFor();
  await feedIsStored(phone);

  await phone.spoil({ path: '/app/*', delay: 3000 });
  await phone.open();
  const { card } = firstCase(phone);
  await card.waitFor();
  const asked = (await phone.requests('/app/case/v2/list')).length;
  const place = await card.boundingBox();
  assert.equal(asked, 1, 'the second start has already got a reply, so the feed may not come from the cache');
  await phone.until(async () => (await phone.requests('/app/case/v2/list')).length === 2);
  await phone.atRest('大师设计');
  assert.deepEqual(await card.boundingBox(), place);
});

/**
 * Restarts the app with the user's cached feed beneath the splash, which stays until `endSplash()`. The login SDK
 * replies only after `rejectSession()`, and then says that the user is no longer logged in.
 */
async function launchAgain(phone: Phone) {
  await phone.open();
  await phone.see('猜你想找');
  await feedIsStored(phone);
  // Other steps of the start also set timers of three seconds. The last one is the splash's countdown.
  await phone.page.addInitScript(`{
    const answer = new Promise(resolve => (window.rejectSession = () => resolve(false)));
    window.channels = { rules: { 'com.zentro.mcp.plugin/ZLoginPlugin/autoLogin': { answer } } };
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

async function rejectSession(phone: Phone) {
  await phone.page.evaluate('rejectSession()');
  await phone.until(() => phone.page.evaluate(() => !localStorage.getItem('preferences/loginUserInfo')));
}

async function endSplash(phone: Phone) {
  assert.equal(await tab(phone, '首页').count(), 0, 'the splash has closed too early');
  await phone.page.evaluate('endSplash()');
  await tab(phone, '首页').waitFor();
}

journey('the cached feed disappears if the session ends during the splash', { user: 'anna' }, async phone => {
  await launchAgain(phone);
  await rejectSession(phone);
  await endSplash(phone);
  await phone.until(
    async () => !(await phone.page.getByLabel(/收藏$/).count()),
    'the feed of the logged-out user to disappear',
  );
});

journey(
  "the user's recommendations disappear when the session ends after the splash",
  { user: 'anna' },
  async phone => {
    // The server refuses the requests that the root page sends just before the log-out.
    phone.expectError(/status of 401/);
    await launchAgain(phone);
    await endSplash(phone);
    await rejectSession(phone);
    await gone(phone, '猜你想找');
  },
);

journey('the home page adapts to a new width of the window', async phone => {
  await phone.open();
  const menu = phone.page.getByRole('button', { name: '审核报价' });
  await menu.waitFor();
  await phone.page.setViewportSize({ width: 300, height: 812 });
  await phone.until(
    () => menu.evaluate(it => it.getBoundingClientRect().right <= 300),
    'the last menu to fit',
  );
});

journey('a start without a network shows the cached feed', { serviceWorker: true }, async phone => {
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

journey('a refresh with one failed request still updates the rest', { user: 'anna' }, async phone => {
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
