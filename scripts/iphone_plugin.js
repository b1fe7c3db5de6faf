// Runs with `expo prebuild`: what no setting of Expo's says about the iPhone app.
const { withAppDelegate, withEntitlementsPlist } = require('expo/config-plugins');

const PUSH = 'aps-environment';

/**
 * The package for notifications claims Apple's push service, which only paid accounts may use: with any other, Xcode
 * refuses to build for an iPhone. Nothing here is sent that way. Who builds in a vendor's SDK for push claims it in
 * `app.json`, under `ios.entitlements`; what another plugin claims goes too, since this one has the last word.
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
/// An iPhone that folds puts its clock and signs beside a page, unless it is told otherwise. They would lie on the right edge
/// of ours. Only Xcode 27.1 and later know the word for it.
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
      throw new Error('AppDelegate.swift has changed; see scripts/iphone_plugin.js');
    it.modResults.contents = contents.replace(PLACE, OWN_ROOT) + ROOT;
    return it;
  });

module.exports = config => keepClockAbove(claimNoPush(config));
