export interface Launcher {
  /** Opens an address outside of the app: in the browser, the dialler or another app. Fails when nobody takes it. */
  open(url: string): Promise<void>;
  /** Opens another app by its scheme; false when it is not there. */
  openApp(scheme: string): Promise<boolean>;
}
