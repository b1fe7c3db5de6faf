import { Component, createRef } from 'react';

import { giveCookie, SOUND_SCRIPT } from './page_scripts';
import type { WebHostHandle, WebHostProps } from './web_host_types';

/** What the script `bridge.js`, which the platform's pages load first, tells about its page. */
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
 * A page in a frame. The browser shows neither its title nor its history to the app, so pages report them with
 * `bridge.js`. The app keeps the page's history itself: the frame's own would mix with that of the window.
 */
export class WebHost
  extends Component<WebHostProps, { loads: number; first: string }>
  implements WebHostHandle
{
  // Later pages come through `show`: another `src` would add to the window's history.
  override state = { loads: 0, first: this.props.url };

  private readonly frame = createRef<HTMLIFrameElement>();
  private readonly history = [this.props.url];
  /** Of the page that shows, once it has reported. */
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

  /** A second click on a link is no second step. */
  load(url: string) {
    if (url !== this.current) this.history.push(url);
    this.show(url);
  }

  run(script: string, onlyOrigins?: readonly string[]) {
    if (!this.origin || onlyOrigins?.includes(this.origin) === false) return;
    // Should the frame hold another page by now, the browser does not deliver it.
    this.frame.current?.contentWindow?.postMessage({ terravo: true, script }, this.origin);
  }

  /** The browser looks after its own cache. */
  clearCache() {}

  private show(url: string) {
    this.origin = null;
    this.frame.current?.contentWindow?.location.replace(url);
  }

  private readonly onReport = ({ data, origin, source }: MessageEvent<Report | null>) => {
    if (!data?.terravo || source !== this.frame.current?.contentWindow) return;
    // Going back loads a reported address in the app's name; a script in its place would run in another page.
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
        this.repeat('pointerdown', data);
        break;
      case 'lifted':
        this.repeat('pointerup', data);
    }
  };

  /** For whatever listens to all fingers at the window. */
  private repeat(event: string, { x, y }: { x: number; y: number }) {
    const frame = this.frame.current!;
    const { left, top } = frame.getBoundingClientRect();
    frame.dispatchEvent(new PointerEvent(event, { clientX: left + x, clientY: top + y }));
  }

  /** Pages without the script say nothing, not even whether they have come. */
  private readonly onLoad = async () => {
    if (this.origin) return;
    const url = this.current;
    // Only a page of the app's own origin can be looked into.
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
        // A foreign page must not take the window away from the app.
        sandbox={`allow-same-origin allow-forms allow-popups allow-downloads allow-modals${scripts}`}
        allow="clipboard-write"
        style={{ flex: 1, border: 0, width: '100%', height: '100%', background: '#FFFFFF' }}
      />
    );
  }
}

const liesIn = (origin: string, url: unknown) =>
  typeof url === 'string' && /^https?:/.test(origin) && url.startsWith(`${origin}/`);

/** Asks the host and not the page: an address may be good for one request only, as that of a payment is. */
const isReachable = (url: string) =>
  fetch(new URL('/', url), { method: 'HEAD', mode: 'no-cors', credentials: 'omit', cache: 'no-store' }).then(
    () => true,
    () => false,
  );

function wasRefused(page: Window) {
  const [load] = page.performance.getEntriesByType('navigation') as PerformanceNavigationTiming[];
  return (load?.responseStatus ?? 0) >= 400;
}
