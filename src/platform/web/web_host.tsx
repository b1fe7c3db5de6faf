import CookieManager from '@preeternal/react-native-cookie-manager';
import { randomUUID } from 'expo-crypto';
import { Component, createRef } from 'react';
import { Platform } from 'react-native';
import { WebView } from 'react-native-webview';

import type { Unsubscribe } from '../emitter';
import { LogUtil } from '../log_util';
import { headphones } from '../media/sound/headphones';
import { hearing } from '../media/sound/hearing';
import {
  cookieValue,
  giveCookie,
  ONE_WINDOW,
  onlyOn,
  SOUND_SCRIPT,
  STOP_SOUNDS,
  titleScript,
} from './page_scripts';
import type { PageCookie, WebError, WebHostHandle, WebHostProps } from './web_host_types';

/** The system's code for "no such host". */
const NO_HOST = Platform.OS === 'ios' ? -1003 : -2;

/**
 * An iPhone shows nothing in the place of a page that has not come, nor does Android where a host cannot prove who it is, as in
 * a Wi-Fi with a sign-in page or with a wrong clock. Otherwise Android has a page of its own, unless there is no connection.
 */
const leavesNothing = (code: number) => (Platform.OS === 'ios' ? code < 0 : code === -6 || code >= 0);

function errorOf(code: number): WebError {
  if (code === NO_HOST) return 'hostLookup';
  return leavesNothing(code) ? 'connect' : 'other';
}

interface Source {
  uri: string;
  headers?: Record<string, string>;
}

interface State {
  source: Source;
  /** Android keeps the cookies before the page is asked for; iOS gets them from a script in the page. */
  isStoringCookie: boolean;
  /** Counts the web views that the system has ended. */
  losses: number;
  /** Its web view has been ended, and nobody has looked since. */
  isGone: boolean;
}

/** What a page puts into its own frames. The systems ask about it too, and only an iPhone tells that it is a frame. */
const MADE_IN_PAGE = /^(about|blob|data):/;

/** Milliseconds. */
const LOSS_INTERVAL = 30_000;

/**
 * Before iOS 17 an address with Chinese in it, as pages and chats write them, is encoded as a whole, "#" and "%"
 * included, and leads elsewhere.
 */
const encoded = (url: string) => new URL(url).href.replace(/[{}|^`]/g, encodeURIComponent);

const withoutFragment = (url: string) => url.replace(/#.*/, '');

const COOKIE_LIFE = 10 * 24 * 3600 * 1000;
const storesCookies = () => Platform.OS === 'android';

/** The system's own web view. */
export class WebHost extends Component<WebHostProps, State> implements WebHostHandle {
  override state: State = {
    source: { uri: encoded(this.props.url) },
    isStoringCookie: storesCookies() && this.props.cookies.length > 0,
    losses: 0,
    isGone: false,
  };

  private readonly view = createRef<WebView<object>>();
  private hasHistory = false;
  /** The page that has come last, unless the system has ended it. */
  private shownUrl: string | null = null;
  /** iOS goes on with the page that shows when the next one cannot be reached. */
  private isNextLost = false;
  /** Where the page that shows has led. */
  private next = { url: '', isForm: false };
  /** The address that the server has last answered with an error page, which loads like any other. */
  private refusedUrl: string | null = null;
  private currentUrl = this.props.url;
  private tellsTitles = false;
  private lostAt = -Infinity;
  private stopWaiting?: Unsubscribe;
  private stopWatching?: Unsubscribe;
  // Frames of other hosts can reach the system's one message port too, but they do not know this word.
  private readonly password = randomUUID();
  private readonly firstScript = [
    // Android runs it in every frame, and several times for one page.
    'if(window===window.top&&!window.terravoRests){',
    SOUND_SCRIPT,
    ...this.props.channels.map(name => channelScript(name, this.password)),
    ...(Platform.OS === 'ios' ? [ONE_WINDOW, TELL_OF_START] : []),
    titleScript(sending(TITLE, this.password)),
    '}true;',
  ].join('');

  override componentDidMount() {
    this.stopWatching = headphones.onGone(() => this.run(STOP_SOUNDS));
    if (!this.state.isStoringCookie) return;
    void Promise.all(this.props.cookies.map(storeCookie))
      .catch(() => LogUtil.e('A cookie could not be stored'))
      .then(() => this.setState({ isStoringCookie: false }));
  }

  override componentWillUnmount() {
    this.stopWaiting?.();
    this.stopWatching?.();
  }

  canGoBack() {
    return this.hasHistory || this.isNextLost;
  }

  goBack() {
    if (!this.isNextLost) return this.view.current?.goBack();
    this.isNextLost = false;
    this.props.onPageFinished(this.shownUrl!);
  }

  reload() {
    const { url, isForm } = this.next;
    if (!this.isNextLost || (url === this.shownUrl && !isForm)) return this.view.current?.reload();
    // What has been typed in the page that shows would go with it. Who has sent a form does so again by herself.
    this.goBack();
    this.props.onProgress(1);
    // A payment's page wants more than its address.
    if (!isForm && url !== this.state.source.uri) this.run(`location.href=${JSON.stringify(url)};`);
  }

  load(uri: string, headers?: Record<string, string>) {
    this.setState({ source: { uri, headers } });
  }

  run(script: string, onlyOrigins?: readonly string[]) {
    // Tested inside the page, since it may be another one by the time the script arrives.
    this.view.current?.injectJavaScript(`${onlyOrigins ? onlyOn(onlyOrigins, script) : script}true;`);
  }

  clearCache() {
    // On iPhones what all pages have stored would go with the files of the cache.
    this.view.current?.clearCache(Platform.OS === 'android');
  }

  /**
   * The system ends a page that needs too much memory, or that has not been seen for long; Android ends all web pages of the
   * app together. Those that are covered wait for their user: loading at once, they would take the memory away again.
   */
  private readonly onLost = () => {
    this.shownUrl = null;
    this.stopWaiting?.();
    const comeBack = () => {
      if (!this.isSeen) return;
      this.stopWaiting?.();
      this.comeBack();
    };
    this.stopWaiting = hearing.addListener(comeBack);
    if (this.isSeen) return comeBack();
    // Its turn comes after a while, and counts as the first.
    this.lostAt = -Infinity;
    // Android's view is dead with its page.
    if (Platform.OS === 'android') this.setState({ isGone: true });
  };

  private get isSeen() {
    const { page } = this.props;
    return !page || page === hearing.here;
  }

  /** A page that is lost again soon would be for ever. */
  private comeBack() {
    const isAgain = Date.now() - this.lostAt < LOSS_INTERVAL;
    this.lostAt = Date.now();
    if (isAgain) this.props.onError('other');
    else if (Platform.OS === 'ios') this.view.current?.reload();
    else
      this.setState(({ losses }) => ({
        losses: losses + 1,
        isGone: false,
        source: { uri: this.currentUrl },
      }));
  }

  private followHistory(canGoBack: boolean) {
    this.hasHistory = canGoBack;
    this.props.onHistory();
  }

  private onData(data: string, url: string) {
    const message = parse(data);
    if (message?.[0] !== this.password) return;
    const [, channel, text] = message;
    if (channel !== TITLE) return this.props.onMessage(channel, text, originOf(url));
    this.tellsTitles = true;
    this.props.onTitle(text);
  }

  override render() {
    const { channels, cookies, userAgent, ...page } = this.props;
    if (this.state.isStoringCookie || this.state.isGone) return null;
    return (
      <WebView<object>
        key={this.state.losses}
        ref={this.view}
        source={this.state.source}
        style={{ flex: 1 }}
        userAgent={userAgent}
        javaScriptEnabled={channels.length > 0}
        injectedJavaScriptBeforeContentLoaded={this.firstScript}
        allowsBackForwardNavigationGestures
        mediaPlaybackRequiresUserAction
        // An iPhone would open each film over the whole screen, also where the page has a place for it.
        allowsInlineMediaPlayback
        setSupportMultipleWindows={false}
        // The system's own. Unless it is named, an iPhone's pages stand still as soon as the finger is lifted (RNCWebViewImpl.m).
        decelerationRate={0.998}
        // Android would enlarge a page's texts with the system's font, and whatever the page measures by them.
        textZoom={100}
        downloadingMessage="正在下载，完成后可在通知栏查看"
        lackPermissionToDownloadMessage="没有存储权限，无法下载"
        // Everything is asked for; the library would hand other schemes to the system by itself.
        originWhitelist={['*']}
        onShouldStartLoadWithRequest={({ url, isTopFrame }) =>
          url === 'about:blank' || (!isTopFrame && MADE_IN_PAGE.test(url)) || page.shouldLoad(url)
        }
        onMessage={({ nativeEvent }) => {
          this.followHistory(nativeEvent.canGoBack);
          this.onData(nativeEvent.data, nativeEvent.url);
        }}
        onLoadStart={({ nativeEvent }) => {
          const { navigationType, url } = nativeEvent;
          this.isNextLost = false;
          this.next = { url, isForm: /^form/.test(navigationType) };
          page.onPageStarted(url);
        }}
        onLoadProgress={({ nativeEvent }) => {
          this.followHistory(nativeEvent.canGoBack);
          page.onProgress(nativeEvent.progress);
        }}
        onLoad={({ nativeEvent }) => {
          this.hasHistory = nativeEvent.canGoBack;
          this.shownUrl = nativeEvent.url;
          if (!storesCookies()) for (const it of cookies) giveCookie(this, nativeEvent.url, it);
          page.onPageFinished(nativeEvent.url);
          if (withoutFragment(nativeEvent.url) === this.refusedUrl) page.onError('other');
          this.refusedUrl = null;
        }}
        onHttpError={({ nativeEvent }) => (this.refusedUrl = withoutFragment(nativeEvent.url))}
        onNavigationStateChange={({ canGoBack, title, url }) => {
          this.currentUrl = url;
          this.hasHistory = canGoBack;
          // The system still names the last page at that moment.
          if (!this.tellsTitles) page.onTitle(title);
        }}
        onError={({ nativeEvent }) => {
          this.isNextLost = Platform.OS === 'ios' && this.shownUrl !== null;
          page.onError(errorOf(nativeEvent.code));
        }}
        onContentProcessDidTerminate={this.onLost}
        onRenderProcessGone={this.onLost}
        // The page around shows its own views for errors and for a page that is loaded again. Those of the library lie over
        // a page until its last picture is there.
        renderError={() => <></>}
        renderLoading={() => <></>}
      />
    );
  }
}

async function storeCookie({ name, value, domain, isSecure = false }: PageCookie) {
  const expires = new Date(Date.now() + COOKIE_LIFE).toISOString();
  const site = `${isSecure ? 'https' : 'http'}://${domain.replace(/^\./, '')}`;
  await CookieManager.set(site, { name, value: cookieValue(value), domain, expires, secure: isSecure });
}

/**
 * An iPhone tells of a page while the last one still shows, and then when its last picture is there. Who has long seen
 * enough goes back to the page before: each message says whether there is one.
 */
const TELL_OF_START = 'window.ReactNativeWebView.postMessage("");';

/** What no page's own channel is called. */
const TITLE = 'document.title';

const sending = (channel: string, password: string) =>
  `t=>window.ReactNativeWebView.postMessage(JSON.stringify([${JSON.stringify(password)},${JSON.stringify(channel)},String(t)]))`;

const channelScript = (name: string, password: string) =>
  `window[${JSON.stringify(name)}]={postMessage:${sending(name, password)}};`;

/** Android calls the origin of a page that is locked in "null". */
const originOf = (url: string) => (/^https?:/.test(url) ? new URL(url).origin : '');

function parse(data: string): [string, string, string] | null {
  try {
    const message: unknown = JSON.parse(data);
    const isMessage =
      Array.isArray(message) && message.length === 3 && message.every(it => typeof it === 'string');
    return isMessage ? (message as [string, string, string]) : null;
  } catch {
    return null;
  }
}
