export type WebError = 'connect' | 'hostLookup' | 'other';

/** What can be done with a web page that is shown. */
export interface WebHostHandle {
  canGoBack(): boolean;
  goBack(): void;
  reload(): void;
  load(url: string, headers?: Record<string, string>): void;
  /**
   * Runs a script in the page's main frame. With `onlyHosts` it reaches only pages of these hosts (with their
   * port): the place to hand over secrets.
   */
  run(script: string, onlyHosts?: readonly string[]): void;
  clearCache(): void;
}

export interface WebHostProps {
  url: string;
  userAgent: string;
  /** Objects with a `postMessage(text)` that are there before the page's first script. None: no scripts run. */
  channels: readonly string[];
  /** `host` is that of the page, with its port. */
  onMessage(channel: string, text: string, host: string): void;
  /** Asked before each navigation of the page; must answer at once. */
  shouldLoad(url: string): boolean;
  onPageStarted(url: string): void;
  onPageFinished(url: string): void;
  onTitle(title: string): void;
  /** From 0 to 1. */
  onProgress(progress: number): void;
  onError(error: WebError): void;
  /** A cookie that only pages of `domain` and below get. */
  cookie?: { name: string; value: string; domain: string };
}

/** Whether a host lies within a cookie's domain. */
export function isWithinDomain(host: string, domain: string): boolean {
  const bare = domain.replace(/^\./, '');
  return bare !== '' && (host === bare || host.endsWith(`.${bare}`));
}

/**
 * A script that gives a page within the cookie's domain its cookie. The server has answered without it, so the
 * page is loaded once more, unless the cookie is not kept at all.
 */
export function cookieScript({ name, value, domain }: NonNullable<WebHostProps['cookie']>): string {
  const bare = domain.replace(/^\./, '');
  return `(function(host, cookie, domain) {
    var has = function() { return document.cookie.split('; ').indexOf(cookie) >= 0; };
    if ((host !== domain && !host.endsWith('.' + domain)) || has()) return;
    document.cookie = cookie + '; domain=' + domain + '; path=/';
    if (has()) location.reload();
  })(location.hostname, ${JSON.stringify(`${name}=${cookieValue(value)}`)}, ${JSON.stringify(bare)});`;
}

/** Only what would end the value or the header is escaped: the mall reads the session as it is. */
export const cookieValue = (value: string) =>
  value.replace(/[^\x21\x23-\x2B\x2D-\x3A\x3C-\x5B\x5D-\x7E]/g, encodeURIComponent);
