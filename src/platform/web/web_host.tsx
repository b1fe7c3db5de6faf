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

/** The system's error code for an unknown host. */
const NO_HOST = Platform.OS === 'ios' ? -1003 : -2;

/**
 * Whether the web view stays blank after this error. On iOS it does after every network error (below 0). Android shows
 * an error page of its own, except without a connection (-6) and after certificate errors (0 and above), which a wrong
 * clock or the sign-in page of a public Wi-Fi causes.
 */
const staysBlank = (code: number) => (Platform.OS === 'ios' ? code < 0 : code === -6 || code >= 0);

function errorOf(code: number): WebError {
  if (code === NO_HOST) return 'hostLookup';
  return staysBlank(code) ? 'connect' : 'other';
}

interface Source {
  uri: string;
  headers?: Record<string, string>;
}

interface State {
  source: Source;
  /**
   * True until Android has stored the cookies; only then does it request the page. Always false on iOS, where a script
   * sets the cookies in the page.
   */
  isStoringCookie: boolean;
  /** How often the system has killed the process of the page. */
  kills: number;
  /** True after the process of a covered page was killed. Its web view returns when the page is visible again. */
  isUnmounted: boolean;
}

/**
 * URLs of frames whose content the page creates itself. They may load. On Android, which does not report `isTopFrame`,
 * the page itself may load them too.
 */
const MADE_IN_PAGE = /^(about|blob|data):/;

/** If the system kills a page's process again within this time in milliseconds, the page is not reloaded. */
const KILL_INTERVAL = 30_000;

/**
 * Before version 17, iOS encodes a URL that contains Chinese characters as a whole. That includes "#" and "%", so the
 * URL would lead elsewhere. Pages and chats do contain such URLs.
 */
const encoded = (url: string) => new URL(url).href.replace(/[{}|^`]/g, encodeURIComponent);

const withoutFragment = (url: string) => url.replace(/#.*/, '');

const COOKIE_LIFE = 10 * 24 * 3600 * 1000;
const storesCookies = () => Platform.OS === 'android';

/** Shows a page in the system's web view. */
export class WebHost extends Component<WebHostProps, State> implements WebHostHandle {
  override state: State = {
    source: { uri: encoded(this.props.url) },
    isStoringCookie: storesCookies() && this.props.cookies.length > 0,
    kills: 0,
    isUnmounted: false,
  };

  private readonly view = createRef<WebView<object>>();
  private hasHistory = false;
  /** URL of the last page that has loaded. Null after its process was killed. */
  private shownUrl: string | null = null;
  /** True if the last navigation has failed on iOS, which then keeps showing the page before it. */
  private hasNextFailed = false;
  /** The last navigation that was started. */
  private next = { url: '', isForm: false };
  /** The last URL that got an HTTP error. The web view reports the server's error page as loaded. */
  private refusedUrl: string | null = null;
  private currentUrl = this.props.url;
  private reportsTitles = false;
  private killedAt = -Infinity;
  private stopWaiting?: Unsubscribe;
  private stopWatching?: Unsubscribe;
  // Frames of other hosts can post messages to the app too, but they do not know this secret.
  private readonly password = randomUUID();
  private readonly firstScript = [
    // Runs only once, and not in frames: Android starts this script in every frame, and several times in one page.
    'if(window===window.top&&!window.terravoRests){',
    SOUND_SCRIPT,
    ...this.props.channels.map(name => channelScript(name, this.password)),
    ...(Platform.OS === 'ios' ? [ONE_WINDOW, REPORT_START] : []),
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
    return this.hasHistory || this.hasNextFailed;
  }

  goBack() {
    if (!this.hasNextFailed) return this.view.current?.goBack();
    this.hasNextFailed = false;
    this.props.onPageFinished(this.shownUrl!);
  }

  reload() {
    const { url, isForm } = this.next;
    if (!this.hasNextFailed || (url === this.shownUrl && !isForm)) return this.view.current?.reload();
    // Return to the page that is still loaded, without reloading it: that would clear what the user has typed. A failed
    // form is not sent again; the user does that.
    this.goBack();
    this.props.onProgress(1);
    // Request the failed page again, as a link does. Not if the app itself has opened it: it may need the headers that
    // were sent with it, as a payment does, and a link has none.
    if (!isForm && url !== this.state.source.uri) this.run(`location.href=${JSON.stringify(url)};`);
  }

  load(uri: string, headers?: Record<string, string>) {
    this.setState({ source: { uri, headers } });
  }

  run(script: string, onlyOrigins?: readonly string[]) {
    // The script itself checks the origin, since another page may have loaded by the time it arrives.
    this.view.current?.injectJavaScript(`${onlyOrigins ? onlyOn(onlyOrigins, script) : script}true;`);
  }

  clearCache() {
    // On iOS, clearing the disk cache also deletes what all pages have stored (RNCWebViewImpl.m, clearCache).
    this.view.current?.clearCache(Platform.OS === 'android');
  }

  /**
   * Reloads a page whose process the system has killed. On Android all web pages of the app share one process. Covered
   * pages reload only when they are visible again: all at once would exhaust the memory.
   */
  private readonly onKilled = () => {
    this.shownUrl = null;
    this.stopWaiting?.();
    const reloadIfSeen = () => {
      if (!this.isSeen) return;
      this.stopWaiting?.();
      this.reloadKilled();
    };
    this.stopWaiting = hearing.addListener(reloadIfSeen);
    if (this.isSeen) return reloadIfSeen();
    // The page reloads when it is visible again. That reload must not count as the second one within `KILL_INTERVAL`.
    this.killedAt = -Infinity;
    // On Android a web view is unusable once its process was killed.
    if (Platform.OS === 'android') this.setState({ isUnmounted: true });
  };

  private get isSeen() {
    const { page } = this.props;
    return !page || page === hearing.here;
  }

  /** Reloads the page, or shows an error if its process was killed twice in a short time: that would go on forever. */
  private reloadKilled() {
    const isAgain = Date.now() - this.killedAt < KILL_INTERVAL;
    this.killedAt = Date.now();
    if (isAgain) this.props.onError('other');
    else if (Platform.OS === 'ios') this.view.current?.reload();
    else
      this.setState(({ kills }) => ({
        kills: kills + 1,
        isUnmounted: false,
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
    this.reportsTitles = true;
    this.props.onTitle(text);
  }

  override render() {
    const { channels, cookies, userAgent, ...page } = this.props;
    if (this.state.isStoringCookie || this.state.isUnmounted) return null;
    return (
      <WebView<object>
        key={this.state.kills}
        ref={this.view}
        source={this.state.source}
        style={{ flex: 1 }}
        userAgent={userAgent}
        javaScriptEnabled={channels.length > 0}
        injectedJavaScriptBeforeContentLoaded={this.firstScript}
        allowsBackForwardNavigationGestures
        mediaPlaybackRequiresUserAction
        // Without this, iOS plays every video in full screen.
        allowsInlineMediaPlayback
        setSupportMultipleWindows={false}
        // The system's default. Without a value, scrolling stops on iOS as soon as the finger is lifted
        // (RNCWebViewImpl.m).
        decelerationRate={0.998}
        // Android would scale the page's texts with the system's font size, and break layouts that depend on their
        // size.
        textZoom={100}
        downloadingMessage="正在下载，完成后可在通知栏查看"
        lackPermissionToDownloadMessage="没有存储权限，无法下载"
        // Passes every URL to `onShouldStartLoadWithRequest`. react-native-webview would open other schemes in other
        // apps by itself (WebViewShared.tsx).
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
          this.hasNextFailed = false;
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
          // Not if the page reports its titles through `TITLE`: at this moment the system may still have the title of
          // the previous page.
          if (!this.reportsTitles) page.onTitle(title);
        }}
        onError={({ nativeEvent }) => {
          this.hasNextFailed = Platform.OS === 'ios' && this.shownUrl !== null;
          page.onError(errorOf(nativeEvent.code));
        }}
        onContentProcessDidTerminate={this.onKilled}
        onRenderProcessGone={this.onKilled}
        // The surrounding page has its own views for errors and loading. Those of react-native-webview would cover a
        // page that reloads until its last image has loaded.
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
 * Reports that a page has started. iOS fires `onLoadStart` while the previous page is still visible, and `onLoad` only
 * after the last image. Each message carries `canGoBack`, so the user can go back in between.
 */
const REPORT_START = 'window.ReactNativeWebView.postMessage("");';

/** The channel for titles. No page uses this name for a channel of its own. */
const TITLE = 'document.title';

const sending = (channel: string, password: string) =>
  `t=>window.ReactNativeWebView.postMessage(JSON.stringify([${JSON.stringify(password)},${JSON.stringify(channel)},String(t)]))`;

const channelScript = (name: string, password: string) =>
  `window[${JSON.stringify(name)}]={postMessage:${sending(name, password)}};`;

/** Android reports the origin "null" for a sandboxed page. */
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
