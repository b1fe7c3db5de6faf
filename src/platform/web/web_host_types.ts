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

export interface PageCookie {
  name: string;
  value: string;
  domain: string;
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
  /** Only pages of its domain and below get a cookie. */
  cookies: readonly PageCookie[];
}
