// An Expo config plugin for what `app.json` cannot set in the iOS project. Runs with `expo prebuild`.
const { withAppDelegate, withEntitlementsPlist } = require('expo/config-plugins');

const PUSH = 'aps-environment';

/**
 * expo-notifications requests the entitlement for Apple's push service, which the app does not use and only paid
 * developer accounts have: with others Xcode refuses to build for a device. To add a vendor's push SDK, set the
 * entitlement in `app.json` under `ios.entitlements`; one that another plugin sets is removed here.
 */
const claimNoPush = config =>
  config.ios?.entitlements?.[PUSH]
    ? config
    : withEntitlementsPlist(config, it => {
        delete it.modResults[PUSH];
        return it;
      });

const PLACE = '  // Extension point for config-plugins\n';
const OWN_ROOT = `${PLACE}
  override func createRootViewController() -> UIViewController {
    RootViewController()
  }
`;
const ROOT = `
/// On a foldable iPhone iOS would place the status bar vertically, over the right edge of the app's pages.
/// Only the SDK of Xcode 27.1 and later has this property.
class RootViewController: UIViewController {
#if canImport(UIKit, _version: 9127.0.85)
  @available(iOS 27.1, *)
  override var preferredVerticalBarBehavior: UIVerticalBarBehavior {
    return .disabled
  }
#endif
}
`;

const keepClockAbove = config =>
  withAppDelegate(config, it => {
    const { contents } = it.modResults;
    if (contents.includes(ROOT)) return it;
    if (!contents.includes(PLACE))
      throw new Error(
        'Expo’s AppDelegate.swift lacks its extension point: update PLACE in scripts/iphone_plugin.js',
      );
    it.modResults.contents = contents.replace(PLACE, OWN_ROOT) + ROOT;
    return it;
  });

module.exports = config => keepClockAbove(claimNoPush(config));
