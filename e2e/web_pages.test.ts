import assert from 'node:assert/strict';

import { journey } from './harness';
import type { Phone } from './phone';

/** The content of the top web page. */
const frameOf = (phone: Phone) => phone.page.locator('iframe[title="网页"]').last().contentFrame();

const answers = (phone: Phone) => frameOf(phone).locator('#answers').innerText();

/** Has the web page ask the app to open another page. Pages of all hosts may do that. */
const openPage = (phone: Phone, webUrl: string, title = '网页') =>
  frameOf(phone)
    .locator('body')
    .evaluate((_, message) => {
      const channel = (window as never as Record<string, { postMessage(text: string): void }>)
        ._APP_ACTION_openPage;
      channel!.postMessage(message);
    }, JSON.stringify({ webUrl, title }));

/** Presses these buttons of the web page, and returns the app's replies once there are `count`. */
async function ask(phone: Phone, channels: string[], count = channels.length) {
  for (const channel of channels) await frameOf(phone).getByText(channel, { exact: true }).tap();
  await phone.until(async () => (await answers(phone)).split('_APP_EVENT').length > count);
  return answers(phone);
}

journey("the app answers questions of the platform's web pages", { user: 'anna' }, async phone => {
  await phone.open('/webview/home');
  const heard = await ask(phone, [
    'getAccessToken',
    'getLoginUserInfo',
    'isLogin',
    'getTopHeight',
    'getNewToken',
  ]);
  assert.match(heard, /_APP_EVENT_onNeedToken\("[^"]+"\)/);
  assert.match(heard, /_APP_EVENT_onLoginUserInfo\(\{/);
  assert.match(heard, /_APP_EVENT_onIsLogin\("[^"]+"\)/);
  assert.match(heard, /_APP_EVENT_onTopHeight\("\d+\.\d"\)/);
  assert.match(heard, /_APP_EVENT_onNewToken\("[^"]+"\)/);
});

journey('a web page that asks twice to be closed closes no other page', {}, async phone => {
  await phone.open('/webview/home');
  const pages = phone.page.locator('iframe[title="网页"]');
  await frameOf(phone).locator('#answers').waitFor();
  await openPage(phone, 'bridge.html?page=2');
  await phone.page.locator('iframe[src*="page=2"]').waitFor();
  await frameOf(phone)
    .getByText('pageBack', { exact: true })
    .evaluate((button: HTMLElement) => {
      button.click();
      button.click();
    });
  await phone.page.locator('iframe[src*="page=2"]').waitFor({ state: 'detached' });
  await phone.atRest(pages);
  assert.equal(await pages.count(), 1);
});

journey('a foreign web page gets no session data and cannot buy', { user: 'anna' }, async phone => {
  await phone.open('/webview/home');
  await frameOf(phone).locator('#answers').waitFor();
  const foreign = new URL(phone.page.url());
  foreign.port = String(Number(foreign.port) + 1);
  await openPage(phone, `${foreign.origin}/static/bridge.html`);
  await phone.page.locator(`iframe[src^="${foreign.origin}"]`).waitFor();

  const heard = await ask(phone, ['getAccessToken', 'getLoginUserInfo', 'isLogin', 'getTopHeight'], 1);
  assert.equal(heard.split('\n').length, 1);
  assert.match(heard, /onTopHeight/);

  // The page cannot start a purchase either.
  await ask(phone, ['pay', 'sendProductInformation', 'getTopHeight'], 2);
  assert.deepEqual(await phone.requests('createAppOrder'), []);
  assert.deepEqual(await phone.requests('products/skus'), []);
});

journey("back goes through the web page's history, then closes one page at a time", {}, async phone => {
  await phone.open('/webview/home');
  await frameOf(phone).getByText('下一页').tap();
  const back = phone.page.getByRole('button', { name: '返回' }).last();
  // The close button only shows while the web page has a page to go back to.
  await phone.page.getByRole('button', { name: '关闭' }).waitFor();
  await back.tap();
  await phone.page.getByRole('button', { name: '关闭' }).waitFor({ state: 'detached' });

  await openPage(phone, 'bridge.html?page=2');
  await phone.page.locator('iframe[title="网页"]').nth(1).waitFor();
  await phone.atRest(phone.page.locator('iframe[title="网页"]'));
  await back.dblclick();
  await phone.page.locator('iframe[title="网页"]').nth(1).waitFor({ state: 'detached' });
  assert.equal(await phone.page.locator('iframe[title="网页"]').count(), 1);
});

journey('slow and foreign web pages without a title bar have a back button', {}, async phone => {
  const frames = phone.page.locator('iframe[title="网页"]');
  await phone.open('/webview/home');
  await frameOf(phone).locator('#answers').waitFor();
  const foreign = new URL(phone.page.url());
  foreign.port = String(Number(foreign.port) + 1);
  for (const webUrl of ['slow.html', `${foreign.origin}/static/mall.html`]) {
    await openPage(phone, webUrl, '');
    await frames.nth(1).waitFor();
    if (webUrl !== 'slow.html') await frameOf(phone).getByText('商城').waitFor();
    await phone.page.getByRole('button', { name: '返回' }).last().tap();
    await frames.nth(1).waitFor({ state: 'detached' });
  }
  assert.equal(await frames.count(), 1);
});

journey('a web page that cannot be reached can be retried and closed', {}, async phone => {
  await phone.open('/webview/home');
  await frameOf(phone).locator('#answers').waitFor();
  phone.expectError(/net::ERR_/);
  await openPage(phone, 'http://127.0.0.1:9/');
  await phone.see('网络开小差了，请稍后再试！');
  await phone.tap('刷新重试');
  await phone.see('网络开小差了，请稍后再试！');
  await phone.page.getByRole('button', { name: '返回' }).last().tap();
  await phone.page.locator('iframe[title="网页"]').nth(1).waitFor({ state: 'detached' });
});

journey('back from an unreachable link shows the previous web page again', {}, async phone => {
  await phone.open('/webview/home');
  await frameOf(phone).locator('#answers').waitFor();
  phone.expectError(/net::ERR_/);
  await frameOf(phone)
    .locator('body')
    .evaluate(body => {
      const link = document.createElement('a');
      link.href = 'http://127.0.0.1:9/';
      body.append(link);
      link.click();
    });
  await phone.see('网络开小差了，请稍后再试！');
  await phone.page.getByRole('button', { name: '返回' }).last().tap();
  await phone.page.getByText('网络开小差了，请稍后再试！').waitFor({ state: 'detached' });
  await frameOf(phone).locator('#answers').waitFor();
});

journey('the shopping mall gets the session, a foreign host does not', { user: 'anna' }, async phone => {
  const mall = phone.page.locator('iframe[title="网页"]').last();
  await phone.open('/root');
  await phone.tap('Felizo');
  await mall.contentFrame().getByText('已登录').waitFor();

  // The mall redirects to another host in the same web view.
  const foreign = new URL(phone.page.url());
  foreign.port = String(Number(foreign.port) + 1);
  await mall
    .contentFrame()
    .locator('body')
    .evaluate((_, url) => location.replace(url), `${foreign.origin}/static/mall.html`);
  await mall.contentFrame().getByText('未登录').waitFor();
});

journey('the shopping mall does not keep the session of the previous user', { user: 'anna' }, async phone => {
  const session = () =>
    frameOf(phone)
      .locator('body')
      .evaluate(() => document.cookie);
  await phone.open('/root');
  await phone.tap('Felizo');
  await frameOf(phone).getByText('已登录').waitFor();
  const mall = (await phone.page.locator('iframe[title="网页"]').last().getAttribute('src'))!;
  const ofAnna = await session();

  const goToMall = async (greeting: string) => {
    await phone.open('/webview/home');
    await frameOf(phone).locator('#answers').waitFor();
    await openPage(phone, mall);
    await frameOf(phone).getByText(greeting).waitFor();
  };
  await phone.open('/root');
  await phone.page.getByRole('tab', { name: /我的/ }).tap();
  await phone.logOut();
  await phone.until(() => phone.page.evaluate(() => !localStorage.getItem('preferences/loginUserInfo')));
  await goToMall('未登录');

  const ben = await phone.sandbox('session', { user: 'ben' });
  await phone.page.evaluate(stored => Object.assign(localStorage, stored), ben);
  await goToMall('已登录');
  assert.match(await session(), /SCN=./);
  assert.notEqual(await session(), ofAnna);
});
