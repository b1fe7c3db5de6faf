export type WebError = 'connect' | 'hostLookup' | 'other';

/** What can be done with a web page that is shown. */
export interface WebHostHandle {
  canGoBack(): boolean;
  goBack(): void;
  reload(): void;
  load(url: string, headers?: Record<string, string>): void;
  /**
   * Runs a script in the page's main frame. With `onlyOrigins` it reaches only pages from there: the place to
   * hand over secrets. A host's name alone would not do, as any network can put a page of its own behind "http".
   */
  run(script: string, onlyOrigins?: readonly string[]): void;
  clearCache(): void;
}

export interface PageCookie {
  name: string;
  value: string;
  domain: string;
  /** For https only: on plain http, anybody in the same Wi-Fi could read the cookie or pose as its domain. */
  isSecure?: boolean;
}

export interface WebHostProps {
  url: string;
  /** The app's page that it lies on. */
  page?: object | null;
  userAgent: string;
  /** Objects with a `postMessage(text)` that are there before the page's first script. None: no scripts run. */
  channels: readonly string[];
  /** `origin` is that of the page, and empty for one that has none. */
  onMessage(channel: string, text: string, origin: string): void;
  /** Asked before each navigation of the page; must answer at once. */
  shouldLoad(url: string): boolean;
  onPageStarted(url: string): void;
  onPageFinished(url: string): void;
  /** `canGoBack` may have another answer now. */
  onHistory(): void;
  onTitle(title: string): void;
  /** From 0 to 1. */
  onProgress(progress: number): void;
  onError(error: WebError): void;
  /** Only pages of its domain and below get a cookie. */
  cookies: readonly PageCookie[];
}
