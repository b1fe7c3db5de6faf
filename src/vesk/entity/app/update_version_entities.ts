import { bool, int, record, text } from '@/vesk_base/entity/record';

/** How Android gets a new version. The numbers are agreed on with the server. */
export enum AppUpdateType {
  /** The app fetches the package itself. */
  app = 1,
  browser = 2,
}

/** The newest version of the app. */
export class UpdateVersionReqEntity extends record({
  systemType: int,
  appType: int,
  /** Digits and points. */
  appVersion: text,
  /** The package for Android. */
  url: text,
  /** The page for an update by browser. */
  portalUrl: text,
  remark: text,
  published: bool,
  /** An `AppUpdateType`. */
  updateType: int,
  forceUpdate: bool,
}) {}

/** What the App Store says of the app, as far as it matters here. */
export class IosStoreVersionReqEntity extends record({ version: text }) {}
