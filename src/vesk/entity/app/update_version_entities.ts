import { bool, int, record, text } from '@/vesk_base/entity/record';

/** How Android gets a new version. The server uses the same numbers. */
export enum AppUpdateType {
  /** The app downloads the package itself. */
  app = 1,
  browser = 2,
}

/** The newest version of the app. */
export class UpdateVersionReqEntity extends record({
  systemType: int,
  appType: int,
  /** Digits and dots. */
  appVersion: text,
  /** The package for Android. */
  url: text,
  /** The download page, opened in the browser if `updateType` is `browser`. */
  portalUrl: text,
  remark: text,
  published: bool,
  /** An `AppUpdateType`. */
  updateType: int,
  forceUpdate: bool,
}) {}

/** The fields of the App Store's reply that the app needs. */
export class IosStoreVersionReqEntity extends record({ version: text }) {}
