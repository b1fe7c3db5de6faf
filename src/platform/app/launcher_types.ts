export interface Launcher {
  /** Opens a URL outside of the app: in the browser, the dialler or another app. Rejects if no app can open it. */
  open(url: string): Promise<void>;
  /** Opens another app by its URL scheme. Resolves to false if it is not installed. */
  openApp(scheme: string): Promise<boolean>;
}
