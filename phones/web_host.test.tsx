import CookieManager from '@preeternal/react-native-cookie-manager';
import { Component, createRef } from 'react';
import { AppState, type AppStateStatus, Platform } from 'react-native';
import { create } from 'react-test-renderer';

import { hearing } from '@/platform/media/sound/hearing';
import { restSounds, STOP_SOUNDS } from '@/platform/web/page_scripts';
import type { WebHostProps } from '@/platform/web/web_host_types';
import type { AppRoute } from '@/vesk_base/router/app_route';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { SurroundingsContext } from '@/vesk_base/widgets/scope';
import { NextPageEvent } from '@/vesk_webview/event/web_events';
import { setWebModule } from '@/vesk_webview/web_module';

import { pullHeadphonesOut } from './sound';
import { until } from './until';

interface Props {
  injectedJavaScriptBeforeContentLoaded: string;
  onMessage(event: { nativeEvent: { canGoBack: boolean; data: string; url: string } }): void;
  onContentProcessDidTerminate(): void;
  onError(event: { nativeEvent: { code: number } }): void;
  onLoadStart(event: { nativeEvent: { navigationType: string; url: string } }): void;
  onLoad(event: { nativeEvent: { canGoBack: boolean; url: string } }): void;
  onRenderProcessGone(): void;
  onNavigationStateChange(state: object): void;
  onShouldStartLoadWithRequest(request: object): boolean;
  source: { uri: string };
  textZoom?: number;
}

const log: string[] = [];

/** Fakes the system's web view, whose process may be killed at any time: WebKit, and RNCWebViewClient.java. */
class NativePage extends Component<Props> {
  override componentDidMount() {
    log.push(`opens ${this.props.source.uri}`);
  }
  override componentWillUnmount() {
    log.push('is taken away');
  }
  reload = () => log.push('loads again');
  goBack = () => log.push('goes back');
  clearCache = (withFiles: boolean) => log.push(`clears ${withFiles ? 'its files' : 'what it remembers'}`);
  injectJavaScript = (script: string) => log.push(script);
  override render = () => null;
}
jest.doMock('react-native-webview', () => ({ WebView: NativePage }));

const page = {
  url: 'https://mall.example/',
  userAgent: '',
  channels: [],
  cookies: [],
  onMessage() {},
  shouldLoad: () => false,
  onPageStarted() {},
  onPageFinished() {},
  onHistory() {},
  onTitle() {},
  onProgress() {},
  onError: (error: string) => log.push(`fails: ${error}`),
};

/** Runs the script that the app injects into a web page before the page's own scripts. */
function startPage(script: string, window: object, document: object = {}) {
  const addEventListener = () => {};
  const ReactNativeWebView = { postMessage() {} };
  Object.assign(window, { top: window, addEventListener, ReactNativeWebView, ...window });
  const around = { readyState: 'loading', addEventListener, ...document };
  new Function('window', 'document', script)(window, around);
}

const onIphone = Platform.OS === 'ios' ? test : test.skip;

const loadAppPage = () =>
  jest.requireActual<typeof import('@/vesk_webview/pages/vesk_web_page')>(
    '@/vesk_webview/pages/vesk_web_page',
  );

// The page imports most of the app, which can take minutes to load on a busy machine.
beforeAll(() => void loadAppPage(), 300_000);

const drawn = () => new Promise(resolve => setTimeout(resolve, 20));

async function open(more: Partial<WebHostProps> = {}) {
  const { WebHost } = jest.requireActual<typeof import('@/platform/web/web_host')>('@/platform/web/web_host');
  const opened = log.length;
  const host = create(<WebHost {...page} {...more} />);
  // The page of the previous test may not have unmounted yet.
  await until(() => log.slice(opened).some(it => it.startsWith('opens')), 'the page');
  return () => host.root.findByType(NativePage).props;
}

test('reloads a page whose process was killed, but shows an error if that happens again soon', async () => {
  const native = await open();
  const end = async (answers: RegExp) => {
    const before = log.length;
    if (Platform.OS === 'ios') native().onContentProcessDidTerminate();
    else native().onRenderProcessGone();
    await until(() => log.slice(before).some(it => answers.test(it)), `"${answers.source}"`);
  };
  native().onNavigationStateChange({ canGoBack: true, title: '', url: 'https://mall.example/cart' });
  await end(/^(opens|loads)/);
  await end(/^fails/);
  const again =
    Platform.OS === 'ios' ? ['loads again'] : ['is taken away', 'opens https://mall.example/cart'];
  expect(log).toEqual(['opens https://mall.example/', ...again, 'fails: other']);
});

// One process renders all web pages of an Android app, so covered ones are lost too: WebViewClient.onRenderProcessGone.
test('reloads a covered page whose process was killed only when it is visible again', async () => {
  const { web } = await openAppPage();
  const next = openNext();
  const native = web.root.findByType(NativePage).props;
  log.length = 0;
  if (Platform.OS === 'ios') native.onContentProcessDidTerminate();
  else native.onRenderProcessGone();
  await drawn();
  const opened = () => log.filter(it => /^(opens|loads)/.test(it)).length;
  expect(opened()).toBe(0);
  NavigatorUtils.removeRoute(next);
  await until(opened, 'the page');
  await drawn();
  expect(opened()).toBe(1);
  web.unmount();
});

// If a URL is not plain ASCII, iOS encodes all of it, even what is encoded already: RCTConvert.mm, NSURL.
test('encodes only the non-ASCII characters of a URL', async () => {
  const native = await open({ url: 'https://mall.example/a?name=张 三&x={"b":"%20"}#/b' });
  expect(native().source.uri).toBe(
    'https://mall.example/a?name=%E5%BC%A0%20%E4%B8%89&x=%7B%22b%22:%22%20%22%7D#/b',
  );
});

test("does not scale pages with the system's font size", async () => {
  // Without `textZoom`, Android's web view uses the system's font size, here 130 %. iOS never scales web pages.
  const textSize = ({ textZoom = 130 }: Partial<Props>) => (Platform.OS === 'android' ? textZoom : 100);
  expect(textSize((await open())())).toBe(100);
});

test.each([
  ['loads a frame that the page itself fills', 'about:srcdoc', false, true],
  // Android reports only the URL: RNCWebViewClient.java, createWebViewEvent.
  [
    'loads a frame on Android, which does not report whether a page is in a frame',
    'blob:https://mall.example/1',
    undefined,
    true,
  ],
  ['refuses a data URL for the page itself', 'data:text/html,x', true, false],
  ['refuses a frame that would open another app', 'weixin://pay', false, false],
])('%s', async (_, url, isTopFrame, mayLoad) => {
  const native = await open();
  expect(native().onShouldStartLoadWithRequest({ url, isTopFrame })).toBe(mayLoad);
});

// Android reports only the origin, and "null" for a sandboxed page: RNCWebView.java, onPostMessage.
test.each([
  ['https://own.example/a?b', 'https://own.example'],
  ['http://own.example', 'http://own.example'],
  ['null', ''],
])('reports a message from %s with the origin "%s"', async (url, origin) => {
  const onMessage = jest.fn();
  const native = await open({ channels: ['pay'], onMessage });
  const postMessage = (data: string) => native().onMessage({ nativeEvent: { canGoBack: false, data, url } });
  const window = { pay: { postMessage(_: string) {} }, ReactNativeWebView: { postMessage } };
  startPage(native().injectedJavaScriptBeforeContentLoaded, window);
  window.pay.postMessage('100');
  expect(onMessage.mock.calls).toEqual([['pay', '100', origin]]);
});

// Android runs the injected script at the start of a page, when it has loaded, and at each navigation within it:
// RNCWebViewClient.java.
test('keeps the channels of a page, and control of its music, when the injected script runs again', async () => {
  const native = await open({ channels: ['pay'] });
  const pause = jest.fn();
  class HTMLMediaElement {
    play() {}
    pause = pause;
  }
  interface Page {
    pay?: object;
    terravoRests?(rests: boolean): void;
  }
  const page = { HTMLMediaElement } as Page;
  const start = () =>
    startPage(native().injectedJavaScriptBeforeContentLoaded, page, { querySelectorAll: () => [] });
  start();
  const { pay } = page;
  new HTMLMediaElement().play();
  start();
  page.terravoRests!(true);
  expect([page.pay === pay, pause.mock.calls.length]).toEqual([true, 1]);
});

/** Opens the app's page around a web view. */
async function openAppPage({ apiUrl = '', session = '' } = {}) {
  const { VeskWebPage } = loadAppPage();
  const shop = { domain: 'mall.example', session: () => session };
  setWebModule({ apiUrl, ownOrigins: [], shop, primaryColor: '' });
  const route = NavigatorUtils.pushRoute('web page', () => null, {});
  log.length = 0;
  const around = { route, scope: null, holder: null } as never;
  const web = create(
    <SurroundingsContext value={around}>
      <VeskWebPage webConfig={{ url: page.url, appBar: false, statusBar: false }} isEmbedded />
    </SurroundingsContext>,
  );
  await until(() => log.includes(`opens ${page.url}`), 'the page');
  log.length = 0;
  return { web, route };
}

// If a page's scripts fail to load, the web view reports no error, and the page's own back button does nothing: only
// the swipe leads back.
test('lets the user swipe back from a web page unless it has a history of its own', async () => {
  const { web, route } = await openAppPage();
  const loaded = (canGoBack: boolean) =>
    web.root.findByType(NativePage).props.onLoad({ nativeEvent: { canGoBack, url: page.url } });
  loaded(false);
  await until(() => route.mayBeSwipedAway, 'the swipe to be enabled');
  loaded(true);
  await until(() => !route.mayBeSwipedAway, 'the swipe to be disabled');
  web.unmount();
});

// iOS reports the start of a page while the previous one is visible, and its end after the last image
// (RNCWebViewImpl.m). Android also reports in between, in doUpdateVisitedHistory.
test('goes back to the previous page while the next one is still loading', async () => {
  const { web, route } = await openAppPage();
  const native = web.root.findByType(NativePage).props;
  native.onLoad({ nativeEvent: { canGoBack: false, url: page.url } });
  native.onNavigationStateChange({ canGoBack: false, title: '', url: page.url });
  if (Platform.OS === 'android')
    native.onNavigationStateChange({ canGoBack: true, title: '', url: page.url });
  const postMessage = (data: string) =>
    native.onMessage({ nativeEvent: { canGoBack: true, data, url: `${page.url}next` } });
  startPage(native.injectedJavaScriptBeforeContentLoaded, { ReactNativeWebView: { postMessage } });
  log.length = 0;
  expect(await route.mayClose()).toBe(false);
  expect(log).toEqual(['goes back']);
  web.unmount();
});

/** Loads a page, fails to load the next one, and presses "retry". */
async function tryAgain(navigationType: string, { url = `${page.url}next`, isEnded = false } = {}) {
  const { web } = await openAppPage();
  const native = web.root.findByType(NativePage).props;
  native.onLoad({ nativeEvent: { canGoBack: false, url: page.url } });
  if (isEnded) native.onContentProcessDidTerminate();
  native.onLoadStart({ nativeEvent: { navigationType, url } });
  native.onError({ nativeEvent: { code: -1009 } });
  const button = () => web.root.findAll(it => !!it.props.onRetry)[0];
  await until(button, 'the error');
  log.length = 0;
  button()!.props.onRetry();
  await until(() => !button(), 'the page');
  web.unmount();
}

// `reload` would load the previous page, which WebKit still shows: RNCWebViewImpl.m.
onIphone.each([
  ['link', 'click', [expect.stringMatching(/^location\.href="https:\/\/mall\.example\/next";/)]],
  ['form', 'formsubmit', []],
])(
  'does not reload the visible page, with its input, on a retry after a failed %s',
  async (_, navigationType, scripts) => {
    await tryAgain(navigationType);
    expect(log).toEqual(scripts);
  },
);

onIphone.each([
  ['that failed to reload', 'reload', false],
  ['whose process was killed', 'backforward', true],
])('on a retry, reloads a page %s while offline', async (_, navigationType, isEnded) => {
  await tryAgain(navigationType, { url: page.url, isEnded });
  expect(log).toEqual(['loads again']);
});

// After `reload`, react-native-webview covers the page with a white view: on Android until all of it has loaded, on iOS
// for ever if the connection breaks meanwhile (WebViewShared.tsx).
test('does not cover a page while it reloads', async () => {
  const native = await open();
  const { WebView } = jest.requireActual<typeof import('react-native-webview')>('react-native-webview');
  const view = createRef<InstanceType<typeof WebView>>();
  const library = create(<WebView {...native()} ref={view} />);
  const views = () => library.root.findAll(it => typeof it.type === 'string').length;
  await until(() => view.current, 'the page');
  const before = views();
  view.current!.reload();
  await drawn();
  expect(views()).toBe(before);
  library.unmount();
});

// On a navigation within a page, both systems report the previous title: seen with WebKit; RNCWebViewClient.java,
// doUpdateVisitedHistory.
test('reports the title of the current page, not of the previous one', async () => {
  const titles: string[] = [];
  const native = await open({ onTitle: title => titles.push(title) });
  const postMessage = (data: string) =>
    native().onMessage({ nativeEvent: { canGoBack: false, data, url: page.url } });
  const document = { readyState: 'complete', title: '商城', head: null };
  startPage(
    native().injectedJavaScriptBeforeContentLoaded,
    { ReactNativeWebView: { postMessage } },
    document,
  );
  native().onNavigationStateChange({ canGoBack: true, title: '上一页', url: page.url });
  expect(titles).toEqual(['商城']);
});

// iOS leaves the view blank after an error, and reports a video as error 204. Android leaves it blank after a
// certificate error (RNCWebViewClient.java, onReceivedSslError), and reports its own error page with the code -8.
test('reports the errors after which the system leaves the page blank as "connect" or "hostLookup"', async () => {
  const onError = jest.fn();
  const native = await open({ onError });
  const codes = Platform.OS === 'ios' ? [-1001, -1009, -1202, -1003, 204] : [-6, 0, 3, -2, -8];
  for (const code of codes) native().onError({ nativeEvent: { code } });
  expect(onError.mock.calls.flat()).toEqual(['connect', 'connect', 'connect', 'hostLookup', 'other']);
});

const openNext = () => NavigatorUtils.pushRoute('next page', () => null, {});

test.each([
  ['is visible', 1, () => {}],
  ['lies under a dialog', 1, () => NavigatorUtils.pushRoute('dialog', () => null, { seeThrough: true })],
  ['has just closed itself', 1, (route: AppRoute) => NavigatorUtils.removeRoute(route)],
  ['is covered', 0, openNext],
])('a web page that %s and requests new pages in a loop opens %i of them', async (_, count, prepare) => {
  const { web, route } = await openAppPage();
  const { WebHost } = jest.requireActual<typeof import('@/platform/web/web_host')>('@/platform/web/web_host');
  prepare(route);
  const opened = jest.fn(openNext);
  const stop = VeskApplication.eventBus.on(NextPageEvent, opened);
  const { onMessage } = web.root.findByType(WebHost).props;
  for (let call = 0; call < 5; call++) {
    onMessage('_APP_ACTION_openPage', '{"webUrl":"next.html"}', '');
    await Promise.resolve();
  }
  expect(opened).toHaveBeenCalledTimes(count);
  stop();
  web.unmount();
});

// In the same Wi-Fi, an attacker can fake the replies of an http address.
test('gives the session cookie to https pages only when the platform uses https', async () => {
  const { web } = await openAppPage({ apiUrl: 'https://app.example/', session: 's3cret' });
  const load = (url: string) => {
    web.root.findByType(NativePage).props.onLoad({ nativeEvent: { canGoBack: false, url } });
    return log.filter(it => it.includes('s3cret'));
  };
  expect(load('http://mall.example/')).toEqual([]);
  const scripts = load('https://mall.example/');
  if (Platform.OS === 'ios') expect(scripts).toEqual([expect.stringContaining('; Secure"')]);
  else
    expect(CookieManager.set).toHaveBeenLastCalledWith(
      'https://mall.example',
      expect.objectContaining({ value: 's3cret', secure: true }),
    );
  web.unmount();
});

// On iOS clearing the files also deletes the storage and databases of every page: RNCWebViewImpl.m, clearCache.
test("clears a page's cache without deleting what other pages have stored", async () => {
  const { web } = await openAppPage();
  const { WebHost } = jest.requireActual<typeof import('@/platform/web/web_host')>('@/platform/web/web_host');
  (web.root.findByType(WebHost).instance as InstanceType<typeof WebHost>).clearCache();
  expect(log).toEqual([Platform.OS === 'ios' ? 'clears what it remembers' : 'clears its files']);
  web.unmount();
});

/** Controls `AppState`. Call this before the app registers its listeners. */
function steerApp() {
  const listen = jest.spyOn(AppState, 'addEventListener');
  return (state: AppStateStatus) => {
    AppState.currentState = state;
    for (const [, listener] of listen.mock.calls) (listener as (state: AppStateStatus) => void)(state);
  };
}

// react-native-webview does not pause a web view when the app or the page does: RNCWebView.java, onHostPause.
test('pauses the sound of a web page while another page, another app or a call covers it', async () => {
  const turn = steerApp();
  const { web } = await openAppPage();
  const open = () => {
    const next = openNext();
    return () => NavigatorUtils.removeRoute(next);
  };
  const lookAtAnotherApp = () => {
    turn('background');
    return () => turn('active');
  };
  for (const leave of [open, lookAtAnotherApp, () => hearing.play('call')]) {
    log.length = 0;
    leave()();
    const music = log.filter(it => it.includes('terravoRests'));
    expect(music).toEqual([true, false].map(it => `${restSounds(it)}true;`));
  }
  if (Platform.OS === 'android') {
    log.length = 0;
    pullHeadphonesOut();
    expect(log.join()).toContain(STOP_SOUNDS);
  }
  web.unmount();
});

test.each(['a call covers it', 'the user goes back at once', 'the user leaves the app at once'])(
  'returns the answer of a finished questionnaire even if %s',
  async event => {
    const turn = steerApp();
    const { web, route } = await openAppPage();
    const { WebHost } =
      jest.requireActual<typeof import('@/platform/web/web_host')>('@/platform/web/web_host');
    const isCalled = event.startsWith('a call');
    const call = isCalled && NavigatorUtils.pushRoute('call', () => null, { outlastsPages: true });
    web.root.findByType(WebHost).props.onMessage('SubmitSuccess', '{"answerId":7}', '');
    if (event.includes('back')) await NavigatorUtils.maybePop();
    if (event.includes('leaves')) turn('background');
    const isOpen = () => VeskApplication.routeObserver.isOpen(route);
    expect(isOpen()).toBe(isCalled);
    await until(() => !isOpen(), 'the end of the thanks');
    await expect(route.closed).resolves.toBe('7');
    turn('active');
    if (call) NavigatorUtils.removeRoute(call);
    web.unmount();
  },
);

// `Keyboard.dismiss` knows only React Native's own fields: dismissKeyboard.js. On iOS a video in full screen has its
// own window.
test('closes the keyboard and full-screen videos of a web page when it is covered or closed', async () => {
  const { web, route } = await openAppPage();
  const blur = jest.fn();
  const videos = [true, false].map(webkitDisplayingFullscreen => ({
    webkitDisplayingFullscreen,
    webkitExitFullscreen: jest.fn(),
  }));
  const closes = (leave: () => void) => {
    blur.mockClear();
    log.length = 0;
    leave();
    const page = { activeElement: { blur }, querySelectorAll: () => videos };
    for (const it of log) new Function('document', it)(page);
    return blur.mock.calls.length > 0;
  };
  expect(closes(openNext)).toBe(true);
  expect(videos.map(it => it.webkitExitFullscreen.mock.calls.length)).toEqual([1, 0]);
  expect(closes(() => NavigatorUtils.removeRoute(route))).toBe(true);
  web.unmount();
});
