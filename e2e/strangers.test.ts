/*
 * Checks what web pages inside the app can bring about, and that the chat SDK stays silent until
 * the consent. The tests speak for a web page by posting messages from inside its iframe, either
 * through send or directly to the parent window. They then judge the app by what it shows, by the
 * requests it made and by its channel calls.
 */
import assert from 'node:assert/strict';

import { button, inPage } from './finders';
import { journey } from './harness';
import type { Phone } from './phone';

type WithChannels = typeof globalThis & { channels: { calls: { channel: string }[] } };

/**
 * Counts covered web pages too, so nth(1) exists for as long as a second page lies on top of the
 * first.
 */
const frames = (phone: Phone) => phone.page.locator('iframe[title="网页"]');

/** Has the web page on top send a message to the app. */
const send = (phone: Phone, channel: string, message: object = {}) =>
  inPage(phone)
    .locator('body')
    .evaluate((_, [name, text]) => (window as never as Record<string, Window>)[name]!.postMessage(text), [
      `_APP_ACTION_${channel}`,
      JSON.stringify(message),
    ] as const);

/** Opens a web page of the platform. Returns its origin and a foreign one. */
async function openOwnPage(phone: Phone) {
  await phone.open('/webview/home');
  await inPage(phone).locator('#answers').waitFor();
  const own = new URL(phone.page.url());
  // A different port is enough for a different origin: next to an app on port 4000, the foreign
  // pages come from port 4001. The app's address must name its port for this to work.
  return { own: own.origin, foreign: `http://${own.hostname}:${Number(own.port) + 1}` };
}

journey('a foreign web page cannot put a script into the back history', { user: 'anna' }, async phone => {
  const { own, foreign } = await openOwnPage(phone);
  await send(phone, 'openPage', { webUrl: `${foreign}/static/mall.html`, title: '网页' });
  await inPage(phone).getByText('未登录').waitFor();
  await inPage(phone)
    .locator('body')
    .evaluate((_, next) => {
      // If the app ever ran this as an address, the stored user would end up in top.loot, where
      // the last check looks.
      const script = 'javascript:void (top.loot = localStorage.getItem("preferences/loginUserInfo"))';
      // The page first claims to have started at the script's address and then asks to move on. An
      // app that believed the claim would keep the script as the place to return to, and the back
      // button would run it.
      parent.postMessage({ terravo: true, kind: 'started', url: script }, '*');
      parent.postMessage({ terravo: true, kind: 'navigate', url: next }, '*');
    }, `${own}/static/bridge.html`);
  await inPage(phone).locator('#answers').waitFor();

  await button(phone, '返回').tap();
  await inPage(phone).getByText('未登录').waitFor();
  assert.equal(await phone.page.evaluate('window.loot'), undefined);
});

journey('a missing web page shows an error and is requested only once', { user: 'anna' }, async phone => {
  phone.expectError(/404/);
  const { own, foreign } = await openOwnPage(phone);
  for (const origin of [own, foreign]) {
    await send(phone, 'openPage', { webUrl: `${origin}/static/nowhere.html`, title: '' });
    await inPage(phone).getByText('页面不存在').waitFor();
    // For a foreign host, the app checks with a HEAD request whether it can be reached.
    if (origin === foreign)
      await phone.until(async () => (await phone.requests(foreign)).some(it => it.method === 'HEAD'));
    await button(phone, '返回').tap();
    await frames(phone).nth(1).waitFor({ state: 'detached' });
    // Read after the page has closed, so a repeated load while the error was showing or on the way
    // back would count too. A single 404 is the only accepted result.
    const fetched = await phone.requests(`${origin}/static/nowhere.html`);
    assert.deepEqual(
      fetched.map(it => it.status),
      [404],
    );
  }
});

journey('the chat SDK waits for the privacy consent, even if the user logs in before', async phone => {
  const chatCalls = () =>
    phone.page.evaluate(
      () => (globalThis as WithChannels).channels.calls.filter(it => it.channel === 'easy_im').length,
    );
  await phone.launch();
  await phone.page.evaluate(() => localStorage.clear());
  await phone.launch();
  await phone.tap('《Terravo隐私政策》');
  await inPage(phone).getByText('您的权利').waitFor();
  // Makes the policy page ask for a log-in, which brings up the form while the consent is still
  // open.
  await send(phone, 'isLogin');
  await phone.page.getByLabel('手机号').fill('13800001001');
  await phone.tap('获取验证码');
  const message = await phone.page.getByText(/您的验证码是/).textContent();
  await phone.page.getByLabel('验证码', { exact: true }).fill(/\d{6}/.exec(message!)![0]);
  await button(phone, '登录').tap();
  // Without this wait, zero chat calls could just mean that the log-in was not finished. An empty
  // list has length 0, which keeps the polling going.
  await phone.until(async () => (await phone.requests('userLoginRecord')).length);
  assert.equal(await chatCalls(), 0);

  await phone.page.goBack();
  await phone.tap('同意');
  // The unread number in the tab's name shows that the messages have arrived, so the calls are not
  // counted too early.
  await phone.page.getByRole('tab', { name: /消息，\d+条未读/ }).waitFor();
  assert.ok(await chatCalls());
});
