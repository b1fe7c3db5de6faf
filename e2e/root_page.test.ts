/*
 * Checks what can appear over the app's root page or change beneath it: video invitations, waiting
 * calls, update offers, ended sessions and lost connections. A journey prepares the server through
 * the sandbox, then acts as the user and waits for texts, recorded native calls or request counts.
 * Whatever is prepared before the page opens is there at the start, while later sandbox calls play
 * events that reach a running app. Checks that something is absent do not wait, so each needs an
 * earlier step that proves the app had its chance to show it.
 */
import assert from 'node:assert/strict';

import { button } from './finders';
import { journey } from './harness';
import type { Phone } from './phone';

/**
 * Types a global of the page under test. Callbacks given to evaluate run in the browser, so they
 * reach it through globalThis and not through a variable of this process.
 */
type WithChannels = typeof globalThis & {
  channels: { calls: { channel: string; method: string; args: Record<string, unknown> }[] };
};

const INVITATION = '邀请您视频通话...';
/**
 * Part of the update's release notes; its presence tells whether the update dialog is open.
 */
const REMARK = /新增视频通话/;

/** Waits until the app has signed in to the chat service, which delivers the invitations. */
const signedInToChats = (phone: Phone) =>
  phone.page
    .getByRole('tab', { name: '消息，5条未读', includeHidden: true })
    .waitFor({ state: 'attached', timeout: 20_000 });
/**
 * The locator is resolved again at each check, so last() finds something as long as one match
 * remains. The wait therefore ends when no match is left, and several matches do not raise
 * Playwright's strict mode error.
 */
const gone = (phone: Phone, text: string | RegExp) =>
  phone.page.getByText(text).last().waitFor({ state: 'detached' });

/** The arguments of all calls of this method on a native channel. */
const callsOf = (phone: Phone, channel: string, method: string) =>
  phone.page.evaluate(
    ([name, it]) =>
      (globalThis as WithChannels).channels.calls
        .filter(call => call.channel === name && call.method === it)
        .map(call => call.args),
    [channel, method],
  );

journey(
  'an invitation that arrives while a page covers the tabs shows when that page closes',
  { user: 'anna' },
  async phone => {
    await phone.open('/webview/home');
    await signedInToChats(phone);
    // The wait starts before the invitation is sent, so a quick reply cannot be missed. The body
    // is checked too, because an earlier reply to the same question would hold no live room.
    const told = phone.page.waitForResponse(
      async it => it.url().includes('queryAllTips') && (await it.text()).includes('liveId'),
    );
    await phone.sandbox('invite', { user: 'anna', live: 'staff' });
    await told;
    await phone.atRest(phone.page.locator('iframe'));
    // count() does not wait. The zero means something because the app has received the invitation
    // by now and the covering page has come to rest.
    assert.equal(await phone.page.getByText(INVITATION).count(), 0);

    await phone.page.goBack();
    await phone.see(INVITATION);
    // Sent while the first invitation is still open, so it has to queue behind it and not replace
    // it.
    await phone.sandbox('invite', { user: 'anna', chat: 'ben' });
    await button(phone, '拒绝').tap();
    // The second invitation, from Ben, shows next.
    await phone.see(INVITATION);
    await button(phone, '拒绝').tap();
    await gone(phone, INVITATION);

    await phone.sandbox('invite', { user: 'anna', live: 'staff' });
    await phone.see(INVITATION);
    // Withdraws the invitation from the server's side; it has to vanish without a tap by the user.
    await phone.sandbox('invite', { user: 'anna', live: 'staff', end: true });
    await gone(phone, INVITATION);
  },
);

journey('answering an invitation opens the live room', { user: 'anna' }, async phone => {
  await phone.open();
  await signedInToChats(phone);
  await phone.sandbox('invite', { user: 'anna', live: 'staff' });
  await button(phone, '接听').tap();
  await gone(phone, INVITATION);
  // Answering does not use up the invitation: once the user has left the room, it is offered
  // again.
  await button(phone, '退出视频服务').tap();
  await phone.tap('确定');
  await phone.see(INVITATION);
});

for (const end of ['expiry', 'a login on another device'])
  journey(`the invitation disappears when the session ends by ${end}`, { user: 'anna' }, async phone => {
    phone.expectError(/401/);
    await phone.open();
    await signedInToChats(phone);
    await phone.sandbox('invite', { user: 'anna', live: 'staff' });
    await phone.see(INVITATION);
    if (end === 'expiry') {
      await phone.sandbox('expire', { user: 'anna' });
      // Plays a return to the app, after which the notice about the expired session has to show
      // without any tap.
      await phone.page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
      await phone.see('登录已过期，请重新登录');
    } else {
      // Here the end of the session is announced as a notice of the chat service, so no visibility
      // event is needed.
      await phone.sandbox('im', { user: 'anna', notice: { name: 'onKickedOffline' } });
      await phone.see('您的账号已在其他设备登录');
    }
    // Counted while the notice is still open: the invitation has to be gone before the user
    // confirms, or it would lie over the way to the login page.
    assert.equal(await phone.page.getByText(INVITATION).count(), 0);
    await phone.tap('确定');
    await phone.page.getByLabel('手机号').waitFor();
  });

journey('a new version can be refused, and is offered again at the next start', {}, async phone => {
  await phone.sandbox('version');
  await phone.open();
  await phone.see(REMARK);
  await button(phone, '暂不升级').tap();
  await gone(phone, REMARK);

  // Loads the app anew. The refusal above must not be remembered across starts.
  await phone.open();
  await button(phone, '立即更新').tap();
  const bar = phone.page.getByRole('progressbar', { name: '下载进度' });
  await bar.waitFor();
  // Going back must not stop a running download: the bar has to climb past 30 afterwards. If the
  // bar were gone, Number(undefined) would give NaN, the comparison would stay false and the wait
  // would time out.
  await phone.page.goBack();
  await phone.page.waitForFunction(
    () => Number(document.querySelector('[aria-label="下载进度"]')?.getAttribute('aria-valuenow')) > 30,
  );
  await gone(phone, REMARK);
  const [call] = await callsOf(phone, 'app_update', 'install');
  // With no install call, String(undefined) gives "undefined", which fails the pattern with a
  // readable message.
  assert.match(String(call?.path), /trv\.apk$/);
});

journey('an app that was open for a day shows a forced update, which cannot be refused', {}, async phone => {
  phone.expectError(/404/);
  await phone.open();
  // Lets the version check at the start finish before a new version exists, so the offer below can
  // come only from a later check. A length of 0 is falsy and keeps the wait going.
  await phone.until(async () => (await phone.requests('app_versions')).length);
  await phone.sandbox('version', { forceUpdate: true, url: '{platform}packages/nowhere.apk' });
  // 86,400,000 ms is 24 hours. Only the page's date moves; the visibility event on the next line
  // gives the app the occasion to look at it.
  await phone.page.clock.setSystemTime(Date.now() + 86_400_000);
  await phone.page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  await phone.see(REMARK);
  assert.equal(await phone.page.getByText('暂不升级').count(), 0);
  // A back press must not close a forced update, so its button has to be there for the next tap.
  await phone.page.goBack();
  await button(phone, '立即更新').tap();
  await phone.see('下载失败');

  // The user can cancel the installer, and then needs the button again.
  await phone.page.route('**/nowhere.apk', route => route.fulfill({ body: 'package' }));
  await button(phone, '立即更新').tap();
  // The package now arrives through the route above, so this time the download leads to an install
  // call.
  await phone.until(async () => (await callsOf(phone, 'app_update', 'install')).length);
  await button(phone, '立即更新').waitFor();
});

journey('a refused chat login is retried when the network is back', { user: 'anna' }, async phone => {
  const { clock } = phone.page;
  await phone.sandbox('im', { user: 'anna', refuse: { method: 'login', code: 6012, times: 1 } });
  // Installed before the page opens, so that the timers the app sets at its start already follow
  // this clock.
  await clock.install();
  await phone.open();
  // The exact name has no unread count, which marks the tab as not yet signed in to the chats;
  // compare the name that signedInToChats waits for.
  await phone.page.getByRole('tab', { name: '消息', exact: true }).waitFor();
  await phone.until(async () => (await callsOf(phone, 'easy_im', 'login')).length === 1);
  await phone.page.waitForTimeout(500); // until the refusal has arrived
  await phone.goOffline();
  // Jumps 16 seconds ahead without a network. A retry in this span cannot succeed, so the tab must
  // still lack its unread count.
  await clock.fastForward(16_000);
  await phone.page.waitForTimeout(500);
  assert.equal(await phone.page.getByRole('tab', { name: '消息', exact: true }).count(), 1);
  await phone.goOffline(false);
  // The sandbox refuses one login only, so the next attempt with a network goes through.
  await clock.fastForward(16_000);
  await signedInToChats(phone);
});

journey('a waiting call shows after a reconnect to the chat service', { user: 'anna' }, async phone => {
  phone.expectError(/WebSocket/);
  let isDown = true;
  // The pattern matches every socket. The handler reads isDown at each new connection, so setting
  // it to false lets the app's next attempt through without another route.
  await phone.page.routeWebSocket(/./, socket => {
    if (isDown) void socket.close();
    else socket.connectToServer();
  });
  const questions = async () => (await phone.requests('home/queryTips/5')).length;
  await phone.open();
  await phone.tap('消息');
  await phone.see('刷新重试');
  // This one question was asked before the call below exists, so its answer cannot contain the
  // call.
  await phone.until(async () => (await questions()) === 1);
  await phone.sandbox('call', { user: 'anna', from: 'ben' });
  isDown = false;
  await button(phone, '接听').waitFor();
  // Exactly one more question: the reconnect asks again, and does so once.
  assert.equal(await questions(), 2);
  await button(phone, '挂断').tap();
  await phone.see('私聊');
});

journey(
  'returning to the app during a log-out does not report the user as online again',
  { user: 'anna' },
  async phone => {
    await phone.open();
    await signedInToChats(phone);
    await phone.tap('我的');
    // Holds the log-out requests for a second, so the app turns hidden and visible while they are
    // still under way.
    await phone.spoil({ path: '/app/oauth/*', delay: 1000 });
    await phone.logOut();
    const statuses = async () =>
      (await phone.requests('/oauth/user/status')).map(it => new URL(it.url).searchParams.get('status'));
    await phone.until(async () => (await statuses()).length === 2);
    // Both properties must be configurable, or the second pass could not redefine visibilityState
    // and would throw.
    await phone.page.evaluate(`for (const state of ['hidden', 'visible']) {
    Object.defineProperty(document, 'visibilityState', { value: state, configurable: true });
    document.dispatchEvent(new Event('visibilitychange'));
  }`);
    await phone.page.getByRole('tab', { name: '首页', selected: true }).waitFor();
    // Two reports in this order, and no third one from the return to the app.
    assert.deepEqual(await statuses(), ['1', '2']);
    for (const question of ['home/queryTips/5', 'home/queryAllTips'])
      assert.equal((await phone.requests(question)).length, 1, question);
  },
);

journey('a web page can dial a number, and without the staff app opens the browser', {}, async phone => {
  await phone.open('/webview/home');
  const page = phone.page.locator('iframe').contentFrame();
  // Waits for the popup before the tap that opens it, since an event that has already fired would
  // be lost.
  const opened = phone.page.waitForEvent('popup');
  await page.getByText('openDefaultBrowser', { exact: true }).tap();
  assert.match((await opened).url(), /bridge\.html/);

  const devTools = await phone.page.context().newCDPSession(phone.page);
  await devTools.send('Page.enable');
  // Resolves with the first tel: address and ignores other navigations. The listener is in place
  // before the tap.
  const called = new Promise(resolve =>
    devTools.on('Page.frameRequestedNavigation', ({ url }) => url.startsWith('tel:') && resolve(url)),
  );
  // A browser cannot dial, so Playwright would wait in vain for a page to load.
  void page
    .getByText('callPhone', { exact: true })
    .tap()
    .catch(() => {});
  assert.equal(await called, 'tel:10086');
});

journey('a visitor whose request is refused is asked to log in', async phone => {
  phone.expectError(/401/);
  // Refuses one request only, which is enough to bring up the notice.
  await phone.spoil({ path: '/app/banner/list', status: 401, times: 1 });
  await phone.open();
  await phone.see('登录已过期，请重新登录');
  await phone.tap('确定');
  await phone.page.getByLabel('手机号').waitFor();
});

journey('an invitation shows even if the chat service cannot be reached', { user: 'anna' }, async phone => {
  // The handler neither closes the socket nor connects it to the server, so the page gets a
  // connection on which no answer comes. That differs from a refused one, which the app could
  // notice at once.
  await phone.page.routeWebSocket(/./, () => {});
  await phone.sandbox('invite', { user: 'anna', live: 'staff' });
  await phone.open();
  await phone.see(INVITATION);
  await phone.until(async () => (await phone.requests('home/queryTips/5')).length);
});

journey(
  'the picture of the "no network" error shows offline, even without a service worker',
  { user: 'anna' },
  async phone => {
    const fetched = phone.page.waitForResponse(/empty_network_error/);
    await phone.open();
    // The response resolves when its headers arrive. Waiting for the end of the body keeps
    // goOffline from cutting the picture off halfway.
    await (await fetched).finished();
    await phone.see('看工地');
    await phone.goOffline();
    await phone.tap('看工地');
    // naturalWidth is 0 for a picture that has not loaded, and undefined without a matching
    // element. Both are falsy, so the wait ends only with a picture that has pixels.
    await phone.page.waitForFunction(
      () => document.querySelector<HTMLImageElement>('img[src*="empty_network_error"]')?.naturalWidth,
    );
  },
);
