/*
 * Drives the app through its start and its sessions: the privacy consent, leaving with the back
 * button, logging in and out, an expired session, and starts with a silent login SDK or a broken
 * network. The journeys act on the rendered page, while stored and WithChannels look behind it, at
 * the preferences in localStorage and at the log of channel calls. Rules put into channels decide
 * how a call is answered, so they must be in place before the app makes that call.
 */
import assert from 'node:assert/strict';

import { journey } from './harness';
import type { Phone } from './phone';

const NOTICE = /请认真阅读并充分理解相关用户服务协议及隐私政策/;
const EXPIRED = '登录已过期，请重新登录';
const LOGIN_SDK = 'com.zentro.mcp.plugin/ZLoginPlugin';

/**
 * The page's global object as these tests use it. A rule is keyed by channel and method, as in
 * `${sdk}/logOut`, and gives the reply a delay, an error or both.
 */
type WithChannels = typeof globalThis & {
  channels: { rules: Record<string, object>; calls: { channel: string; method: string }[] };
};

/**
 * Gives null for a key that is not stored, which the checks after a log-out rely on.
 */
const stored = (phone: Phone, key: string) =>
  phone.page.evaluate(it => localStorage.getItem(`preferences/${it}`), key);

/** The number of visible elements with this text. */
const count = (phone: Phone, text: string) => phone.page.getByText(text).filter({ visible: true }).count();

/** Waits for the three tabs. */
const seeRoot = (phone: Phone) => phone.page.getByRole('tab', { name: '首页' }).waitFor();

/**
 * Storage belongs to an origin, so the app has to be loaded once before its localStorage can be
 * cleared. Only the second launch starts without a remembered consent.
 */
async function openAsNewUser(phone: Phone) {
  await phone.launch();
  await phone.page.evaluate(() => localStorage.clear());
  await phone.launch();
  await phone.see(NOTICE);
}

journey('refusing the privacy policy exits the app, and accepting it is remembered', {}, async phone => {
  await openAsNewUser(phone);
  await phone.tap('不同意');
  await phone.page.waitForURL('about:blank');

  await phone.launch();
  await phone.see(NOTICE);
  await phone.tap('同意');
  await seeRoot(phone);

  // This launch keeps the storage, so the consent given above must be found again. seeRoot comes
  // before the count, because zero matches on a page that has not rendered yet would prove
  // nothing.
  await phone.launch();
  await seeRoot(phone);
  assert.equal(await count(phone, '不同意'), 0);
});

journey('going back does not skip the consent, and no SDK starts before it', {}, async phone => {
  await openAsNewUser(phone);
  await phone.page.goBack();
  await phone.see(NOTICE);

  await phone.tap('《Terravo隐私政策》');
  const policy = phone.page.frameLocator('iframe');
  await policy.getByText('您的权利').waitFor();
  // Goes back the way the policy page itself does, through the _APP_ACTION_pageBack object inside
  // the iframe and not through the browser's history. Both ways must lead to the notice again.
  await policy.locator('body').evaluate(() => {
    const page = globalThis as unknown as Record<'_APP_ACTION_pageBack', { postMessage(text: string): void }>;
    page._APP_ACTION_pageBack.postMessage('');
  });
  await phone.page.locator('iframe').waitFor({ state: 'detached' });
  // An absence cannot be waited for, so the app gets 3.5 seconds in which it could wrongly move on
  // to the tabs.
  await phone.page.waitForTimeout(3500);
  await phone.see(NOTICE);
  assert.equal(await phone.page.getByRole('tab').count(), 0);

  // SDKs of other companies read device data, so none may start before the consent.
  const called = () =>
    phone.page.evaluate(() => (globalThis as WithChannels).channels.calls.map(it => it.channel));
  // The whole log must be empty, so a call on any channel before the consent fails here, not just
  // one to the three SDKs named below.
  assert.deepEqual(await called(), []);
  await phone.tap('同意');
  await seeRoot(phone);
  const started = await called();
  for (const it of ['crash_reporter', LOGIN_SDK, 'com.terravo.wechat']) assert.ok(started.includes(it), it);
});

journey('pressing back twice within two seconds exits the app', {}, async phone => {
  await phone.launch();
  await seeRoot(phone);
  await phone.page.goBack();
  await phone.see('再按一次退出Terravo');
  // 2100 ms is just past the limit of two seconds, so the next press counts as a first one and the
  // app stays open. The press after that follows within the limit and exits.
  await phone.page.waitForTimeout(2100);
  await phone.page.goBack();
  await seeRoot(phone);
  await phone.page.goBack();
  await phone.page.waitForURL('about:blank');
});

journey('a visitor logs in by text message, stays logged in, and logs out', {}, async phone => {
  await phone.launch();
  await phone.page.getByRole('tab', { name: '消息' }).tap();
  await phone.page.getByLabel('手机号').fill('13800001001');
  await phone.tap('获取验证码');
  const message = await phone.page.getByText(/您的验证码是/).textContent();
  // Takes the first six digits in a row from the message on the screen. A text without them makes
  // exec return null, and the test stops here.
  await phone.page.getByLabel('验证码', { exact: true }).fill(/\d{6}/.exec(message!)![0]);
  await phone.page.getByRole('button', { name: '登录', exact: true }).tap();
  // The relaunch below can only restore a user who has been stored. While the key is missing, the
  // optional call gives undefined and the polling goes on.
  await phone.until(async () => (await stored(phone, 'loginUserInfo'))?.includes('brask_'), 'the user');

  await phone.launch();
  await phone.page.getByRole('tab', { name: /我的/ }).tap();
  await phone.see('安娜');
  await phone.logOut();
  await phone.page.getByRole('tab', { name: '首页', selected: true }).waitFor();
  assert.equal(await stored(phone, 'loginUserInfo'), null);
  // The log-out must remove the user only; the accepted version of the policy stays.
  assert.equal(await stored(phone, 'is_agree_privacy_agreement_version'), '3');
});

journey(
  "two refused requests end the session once, even if the login SDK's log-out fails",
  { user: 'anna' },
  async phone => {
    phone.expectError(/401/);
    await phone.launch();
    await phone.page.getByRole('tab', { name: /我的/ }).tap();
    await phone.see('安娜');

    // Added after the start, so it affects later calls only. The delay keeps the log-out pending,
    // which leaves time for the second refused request to start another one.
    await phone.page.evaluate(sdk => {
      (globalThis as WithChannels).channels.rules[`${sdk}/logOut`] = {
        delay: 1000,
        error: { code: 'DOWN', message: 'SDK is down' },
      };
    }, LOGIN_SDK);
    await phone.sandbox('expire', { user: 'anna' });
    // When the app returns to the foreground, it sends two requests at once.
    await phone.page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));

    await phone.see(EXPIRED);
    await phone.tap('确定');
    await phone.page.getByLabel('手机号').waitFor();
    // A second notice, one for each refused request, would still be on the screen here.
    assert.equal(await count(phone, EXPIRED), 0);
    assert.equal(await stored(phone, 'loginUserInfo'), null);
    const calls = await phone.page.evaluate(() =>
      (globalThis as WithChannels).channels.calls.map(it => it.method),
    );
    // The failed call is in the log as well, so one entry means that the two refusals shared a
    // single log-out.
    assert.equal(calls.filter(it => it === 'logOut').length, 1);
  },
);

journey('the app opens even if the login SDK never replies', { user: 'anna' }, async phone => {
  // An init script runs before the page's own scripts, so the rules already exist when the app
  // first calls the SDK. The delay is far longer than the test lasts and stands for no reply at
  // all.
  await phone.page.addInitScript(sdk => {
    const rules = { [`${sdk}/autoLogin`]: { delay: 1e6 }, [`${sdk}/initEnviriment`]: { delay: 1e6 } };
    Object.assign(globalThis, { channels: { rules } });
  }, LOGIN_SDK);
  await phone.launch();
  await phone.page.getByRole('tab', { name: /我的/ }).tap();
  await phone.see('安娜');
});

journey(
  'from the second start on, the app opens offline and the user stays logged in',
  { user: 'anna', serviceWorker: true },
  async phone => {
    await phone.launch();
    // Going offline is only fair once a service worker is active, which is when ready resolves.
    // The empty then drops the registration, an object that evaluate cannot usefully hand back to
    // the test.
    await phone.page.evaluate(() => navigator.serviceWorker.ready.then(() => {}));
    await phone.goOffline();
    phone.expectError(/ERR_INTERNET_DISCONNECTED|ERR_FAILED|Failed to fetch/);
    await phone.page.reload();
    await phone.page.getByRole('tab', { name: /我的/ }).tap();
    await phone.see('安娜');
  },
);

journey('a script that fails to load at the start is loaded again', {}, async phone => {
  phone.expectError(/ERR_FAILED|Loading module|LoadBundle|main-/);
  let failures = 0;
  // The counter rises with each matching request: the first sees 0 and is aborted, the second sees
  // 1 and goes through. A final value above 1 therefore proves that the app asked again.
  await phone.page.route('**/main-*.js', route => (failures++ < 1 ? route.abort() : route.continue()));
  await phone.launch();
  await seeRoot(phone);
  assert.ok(failures > 1);
});

journey('a first start that loses the network loads the home page once it is back', {}, async phone => {
  await phone.launch();
  await phone.page.waitForTimeout(1500);
  await phone.goOffline();
  await phone.see('数据出了点儿差错！');
  // Counted once the error is visible, so zero means that the page has no content, not that it is
  // still loading.
  assert.equal(await count(phone, '人在看'), 0);
  // Nothing is tapped from here on, so the app has to load the page again by itself.
  await phone.goOffline(false);
  await phone.see('人在看');
});
