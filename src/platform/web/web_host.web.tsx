import { Component, createRef } from 'react';

import { giveCookie, SOUND_SCRIPT } from './page_scripts';
import type { WebHostHandle, WebHostProps } from './web_host_types';

/** Messages from `bridge.js`, a script that the platform's pages load first. */
type Report = { terravo: true } & (
  | { kind: 'started'; url: string }
  | { kind: 'progress'; value: number }
  | { kind: 'finished'; url: string }
  | { kind: 'title'; title: string }
  | { kind: 'navigate'; url: string }
  | { kind: 'message'; channel: string; text: string }
  | { kind: 'touched' | 'lifted'; x: number; y: number }
);

/**
 * Shows a page in an iframe. Browsers hide the title and the history of a page of another origin, so pages report them
 * with `bridge.js`. The history is kept here, since the frame's own entries would mix with those of the window.
 */
export class WebHost
  extends Component<WebHostProps, { loads: number; first: string }>
  implements WebHostHandle
{
  // `src` is only set for the first page. `show` opens later ones: changing `src` would add an entry to the window's
  // history.
  override state = { loads: 0, first: this.props.url };

  private readonly frame = createRef<HTMLIFrameElement>();
  private readonly history = [this.props.url];
  /** The origin of the visible page, once the page has reported it. */
  private origin: string | null = null;

  private get current() {
    return this.history.at(-1)!;
  }

  canGoBack() {
    return this.history.length > 1;
  }

  goBack() {
    if (!this.canGoBack()) return;
    this.history.pop();
    this.show(this.current);
  }

  reload() {
    this.origin = null;
    this.setState(({ loads }) => ({ loads: loads + 1, first: this.current }));
  }

  /** A second click on the same link adds no second history entry. */
  load(url: string) {
    if (url !== this.current) this.history.push(url);
    this.show(url);
  }

  run(script: string, onlyOrigins?: readonly string[]) {
    if (!this.origin || onlyOrigins?.includes(this.origin) === false) return;
    // If the frame has loaded a page of another origin meanwhile, the browser drops the message.
    this.frame.current?.contentWindow?.postMessage({ terravo: true, script }, this.origin);
  }

  /** Browsers manage their cache themselves. */
  clearCache() {}

  private show(url: string) {
    this.origin = null;
    this.frame.current?.contentWindow?.location.replace(url);
  }

  private readonly onReport = ({ data, origin, source }: MessageEvent<Report | null>) => {
    if (!data?.terravo || source !== this.frame.current?.contentWindow) return;
    // Ignores URLs outside the sender's origin: `goBack` opens them later, and a `javascript:` URL would then run in
    // whatever page is shown.
    if ((data.kind === 'started' || data.kind === 'finished') && !liesIn(origin, data.url)) return;
    const { channels, cookies, ...page } = this.props;
    switch (data.kind) {
      case 'started':
        this.origin = origin;
        if (this.current !== data.url) this.history.push(data.url);
        page.onHistory();
        page.onPageStarted(data.url);
        this.run(SOUND_SCRIPT);
        for (const it of cookies) giveCookie(this, origin, it);
        break;
      case 'progress':
        page.onProgress(data.value);
        break;
      case 'finished':
        page.onPageFinished(data.url);
        break;
      case 'title':
        page.onTitle(data.title);
        break;
      case 'navigate':
        if (page.shouldLoad(data.url)) this.load(data.url);
        break;
      case 'message':
        if (channels.includes(data.channel)) page.onMessage(data.channel, data.text, origin);
        break;
      case 'touched':
        this.forwardTouch('pointerdown', data);
        break;
      case 'lifted':
        this.forwardTouch('pointerup', data);
    }
  };

  /** Fires the page's touch again on the frame, for listeners that follow all touches at the window. */
  private forwardTouch(event: string, { x, y }: { x: number; y: number }) {
    const frame = this.frame.current!;
    const { left, top } = frame.getBoundingClientRect();
    frame.dispatchEvent(new PointerEvent(event, { clientX: left + x, clientY: top + y }));
  }

  /** Pages without `bridge.js` report nothing, so this finds out whether the page has loaded. */
  private readonly onLoad = async () => {
    if (this.origin) return;
    const url = this.current;
    // Browsers give access only to documents of the app's own origin.
    const ownPage = this.frame.current?.contentDocument?.defaultView;
    const arrived = !!ownPage || (await isReachable(url));
    if (this.origin || url !== this.current) return;
    this.props.onProgress(1);
    if (!arrived) return this.props.onError('connect');
    this.props.onPageFinished(url);
    if (ownPage && wasRefused(ownPage)) this.props.onError('other');
  };

  override componentDidMount() {
    window.addEventListener('message', this.onReport);
  }

  override componentWillUnmount() {
    window.removeEventListener('message', this.onReport);
  }

  override render() {
    const scripts = this.props.channels.length ? ' allow-scripts' : '';
    return (
      <iframe
        key={this.state.loads}
        ref={this.frame}
        title="网页"
        src={this.state.first}
        onLoad={() => void this.onLoad()}
        // Without `allow-top-navigation`, a foreign page cannot replace the app in its window.
        sandbox={`allow-same-origin allow-forms allow-popups allow-downloads allow-modals${scripts}`}
        allow="clipboard-write"
        style={{ flex: 1, border: 0, width: '100%', height: '100%', background: '#FFFFFF' }}
      />
    );
  }
}

const liesIn = (origin: string, url: unknown) =>
  typeof url === 'string' && /^https?:/.test(origin) && url.startsWith(`${origin}/`);

/** Requests the host's root and not the page, whose URL may be valid for only one request, as that of a payment is. */
const isReachable = (url: string) =>
  fetch(new URL('/', url), { method: 'HEAD', mode: 'no-cors', credentials: 'omit', cache: 'no-store' }).then(
    () => true,
    () => false,
  );

function wasRefused(page: Window) {
  const [load] = page.performance.getEntriesByType('navigation') as PerformanceNavigationTiming[];
  return (load?.responseStatus ?? 0) >= 400;
}
