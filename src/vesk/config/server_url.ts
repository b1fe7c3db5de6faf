import { settings } from './settings';

/** The base addresses of the platform's servers; each ends in "/". */
export class ServerUrl {
  static readonly instance = new ServerUrl();

  /** The app's REST API. */
  readonly appUrl = settings.appUrl;
  /** Most web pages of the app. */
  readonly h5Url = settings.h5Url;
  /** The newer site with web pages. */
  readonly newH5Url = settings.newH5Url;
  readonly platformUrl = settings.platformUrl;

  /** The servers that may receive the session. */
  readonly ownOrigins: readonly string[] = [this.appUrl, this.h5Url, this.newH5Url, this.platformUrl].map(
    it => new URL(it).origin,
  );
}
