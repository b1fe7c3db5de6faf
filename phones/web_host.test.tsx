import { Component, createRef } from 'react';
import { AppState, type AppStateStatus, Platform } from 'react-native';
import { create } from 'react-test-renderer';

import { hearing } from '@/platform/media/sound/hearing';
import { restSounds, STOP_SOUNDS } from '@/platform/web/page_scripts';
import type { WebHostProps } from '@/platform/web/web_host_types';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { SurroundingsContext } from '@/vesk_base/widgets/scope';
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

/** The system ends a page's process and leaves the rest to the app: WebKit, and `RNCWebViewClient.java`. */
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

/** Runs what comes before a page's own scripts. */
function startPage(script: string, window: object, document: object = {}) {
  const addEventListener = () => {};
  const ReactNativeWebView = { postMessage() {} };
  Object.assign(window, { top: window, addEventListener, ReactNativeWebView, ...window });
  const around = { readyState: 'loading', addEventListener, ...document };
  new Function('window', 'document', script)(window, around);
}

const onIphone = Platform.OS === 'ios' ? test : test.skip;

const drawn = () => new Promise(resolve => setTimeout(resolve, 20));

async function open(more: Partial<WebHostProps> = {}) {
  const { WebHost } = jest.requireActual<typeof import('@/platform/web/web_host')>('@/platform/web/web_host');
  const opened = log.length;
  const host = create(<WebHost {...page} {...more} />);
  // The page of the test before may still be on its way out.
  await until(() => log.slice(opened).some(it => it.startsWith('opens')), 'the page');
  return () => host.root.findByType(NativePage).props;
}

test('a page that the system has ended comes back, but not for ever', async () => {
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

// WebViewClient.onRenderProcessGone: one process draws all web pages of an app.
test('a covered page that the system has ended stays so until its user is back', async () => {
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

// RCTConvert.mm, NSURL: what is no plain ASCII address is encoded anew.
test('an address with Chinese in it keeps its other signs', async () => {
  const native = await open({ url: 'https://mall.example/a?name=张 三&x={"b":"%20"}#/b' });
  expect(native().source.uri).toBe(
    'https://mall.example/a?name=%E5%BC%A0%20%E4%B8%89&x=%7B%22b%22:%22%20%22%7D#/b',
  );
});

test('a large system font leaves pages as they are', async () => {
  // WebSettings begins with the system's own scale; an iPhone's pages do not know it.
  const textSize = ({ textZoom = 130 }: Partial<Props>) => (Platform.OS === 'android' ? textZoom : 100);
  expect(textSize((await open())())).toBe(100);
});

test.each([
  ['a frame that the page fills itself', 'about:srcdoc', false, true],
  // RNCWebViewClient.java, createWebViewEvent.
  ['a frame on Android, which says no more than the address', 'blob:https://mall.example/1', undefined, true],
  ['the page itself, from data', 'data:text/html,x', true, false],
  ['a frame that would open an app', 'weixin://pay', false, false],
])('%s', async (_, url, isTopFrame, mayLoad) => {
  const native = await open();
  expect(native().onShouldStartLoadWithRequest({ url, isTopFrame })).toBe(mayLoad);
});

// Android names the origin alone, and "null" for a page that its server has locked in: RNCWebView.java, onPostMessage.
test.each([
  ['https://own.example/a?b', 'https://own.example'],
  ['http://own.example', 'http://own.example'],
  ['null', ''],
])('a message from %s counts as one of "%s"', async (url, origin) => {
  const onMessage = jest.fn();
  const native = await open({ channels: ['pay'], onMessage });
  const postMessage = (data: string) => native().onMessage({ nativeEvent: { canGoBack: false, data, url } });
  const window = { pay: { postMessage(_: string) {} }, ReactNativeWebView: { postMessage } };
  startPage(native().injectedJavaScriptBeforeContentLoaded, window);
  window.pay.postMessage('100');
  expect(onMessage.mock.calls).toEqual([['pay', '100', origin]]);
});

// RNCWebViewClient.java: at the start of a page, when it has come, and at each step within it.
test('a page keeps its channels and its music when the first script comes again', async () => {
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

/** The app's page around a web page. */
async function openAppPage() {
  const { VeskWebPage } = jest.requireActual<typeof import('@/vesk_webview/pages/vesk_web_page')>(
    '@/vesk_webview/pages/vesk_web_page',
  );
  setWebModule({ apiUrl: '', ownOrigins: [], shop: { domain: '', session: () => '' }, primaryColor: '' });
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

// A lost script is no error to a web view: the page counts as loaded, and its own buttons do nothing.
test('a web page can be swiped away, but for one that has a page to go back to', async () => {
  const { web, route } = await openAppPage();
  const loaded = (canGoBack: boolean) =>
    web.root.findByType(NativePage).props.onLoad({ nativeEvent: { canGoBack, url: page.url } });
  loaded(false);
  await until(() => route.mayBeSwipedAway, 'the swipe');
  loaded(true);
  await until(() => !route.mayBeSwipedAway, 'the swipe to rest');
  web.unmount();
});

// RNCWebViewImpl.m tells of a page's start while the last one shows, and of its end when the last picture is there. On
// Android doUpdateVisitedHistory tells in between.
test('back from a page that is still loading leads to the one before it', async () => {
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

/** A page that has come loses the next one, and its user tries again. */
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

// RNCWebViewImpl.m, reload: WebKit still shows the page before, and would load that.
onIphone.each([
  ['link', 'click', [expect.stringMatching(/^location\.href="https:\/\/mall\.example\/next";/)]],
  ['form', 'formsubmit', []],
])('who tries again after a lost %s keeps what she has typed', async (_, navigationType, scripts) => {
  await tryAgain(navigationType);
  expect(log).toEqual(scripts);
});

onIphone.each([
  ['that was loaded anew', 'reload', false],
  ['that the system has ended', 'backforward', true],
])('a page %s without a network is loaded again', async (_, navigationType, isEnded) => {
  await tryAgain(navigationType, { url: page.url, isEnded });
  expect(log).toEqual(['loads again']);
});

// WebViewShared.tsx: after "reload" a white sheet lies over the page, on Android until all of it is there, on an iPhone for
// ever when the connection breaks off meanwhile.
test('a page that is loaded again shows as it comes', async () => {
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

// Both systems name the last page when they tell of a step within a page: seen with WebKit; RNCWebViewClient.java,
// doUpdateVisitedHistory.
test('the title is that of the page that shows', async () => {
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

// WebKit shows nothing in the place of a page that has not come, and tells of a film by 204. Android does so where a certificate
// fails (RNCWebViewClient.java, onReceivedSslError), and tells of its own page with the code -8.
test('a page that never answers is no white sheet', async () => {
  const onError = jest.fn();
  const native = await open({ onError });
  const codes = Platform.OS === 'ios' ? [-1001, -1009, -1202, -1003, 204] : [-6, 0, 3, -2, -8];
  for (const code of codes) native().onError({ nativeEvent: { code } });
  expect(onError.mock.calls.flat()).toEqual(['connect', 'connect', 'connect', 'hostLookup', 'other']);
});

const openNext = () => NavigatorUtils.pushRoute('next page', () => null, {});

// RNCWebViewImpl.m, clearCache: with the files go the storage and the databases of every page.
test('who leaves a page takes nothing away that other pages have stored', async () => {
  const { web } = await openAppPage();
  const { WebHost } = jest.requireActual<typeof import('@/platform/web/web_host')>('@/platform/web/web_host');
  (web.root.findByType(WebHost).instance as InstanceType<typeof WebHost>).clearCache();
  expect(log).toEqual([Platform.OS === 'ios' ? 'clears what it remembers' : 'clears its files']);
  web.unmount();
});

/** To be called before anybody listens. */
function steerApp() {
  const listen = jest.spyOn(AppState, 'addEventListener');
  return (state: AppStateStatus) => {
    AppState.currentState = state;
    for (const [, listener] of listen.mock.calls) (listener as (state: AppStateStatus) => void)(state);
  };
}

// The packages pause no web view when the app or the page does: RNCWebView.java, onHostPause.
test('the music of a page rests while its user is elsewhere', async () => {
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

test.each(['a call has just covered it', 'its user goes back at once', 'its user leaves the app at once'])(
  'a questionnaire that is done hands its answer on, also when %s',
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

// React Native knows its own fields only: dismissKeyboard.js. An iPhone's film in full screen has a window of its own.
test('a page takes its keyboard along, and leaves the screen to the next one or to a call', async () => {
  const { web, route } = await openAppPage();
  const blur = jest.fn();
  const films = [true, false].map(webkitDisplayingFullscreen => ({
    webkitDisplayingFullscreen,
    webkitExitFullscreen: jest.fn(),
  }));
  const closes = (leave: () => void) => {
    blur.mockClear();
    log.length = 0;
    leave();
    const page = { activeElement: { blur }, querySelectorAll: () => films };
    for (const it of log) new Function('document', it)(page);
    return blur.mock.calls.length > 0;
  };
  expect(closes(openNext)).toBe(true);
  expect(films.map(it => it.webkitExitFullscreen.mock.calls.length)).toEqual([1, 0]);
  expect(closes(() => NavigatorUtils.removeRoute(route))).toBe(true);
  web.unmount();
});
