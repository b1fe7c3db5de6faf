export type WebError = 'connect' | 'hostLookup' | 'other';

/** Controls a web page that is displayed. */
export interface WebHostHandle {
  canGoBack(): boolean;
  goBack(): void;
  reload(): void;
  load(url: string, headers?: Record<string, string>): void;
  /**
   * Runs a script in the page's main frame. Pass `onlyOrigins` whenever the script contains secrets: it then runs only
   * in pages of these origins. Checking the host's name is not enough: over http, an attacker can pose as any host.
   */
  run(script: string, onlyOrigins?: readonly string[]): void;
  clearCache(): void;
}

export interface PageCookie {
  name: string;
  value: string;
  domain: string;
  /** Restricts the cookie to https. Over http, an attacker in the same Wi-Fi could read it. */
  isSecure?: boolean;
}

export interface WebHostProps {
  url: string;
  /** The app's page that contains the web page. */
  page?: object | null;
  userAgent: string;
  /**
   * Names of global objects with a `postMessage(text)`, which exist before the page's first script. If there are none,
   * scripts are disabled.
   */
  channels: readonly string[];
  /** `origin` is the page's, and empty for a sandboxed page. */
  onMessage(channel: string, text: string, origin: string): void;
  /** Called before each navigation of the page. */
  shouldLoad(url: string): boolean;
  onPageStarted(url: string): void;
  onPageFinished(url: string): void;
  /** The result of `canGoBack` may have changed. */
  onHistory(): void;
  onTitle(title: string): void;
  /** From 0 to 1. */
  onProgress(progress: number): void;
  onError(error: WebError): void;
  /** A cookie is set only in pages of its domain and subdomains. */
  cookies: readonly PageCookie[];
}
