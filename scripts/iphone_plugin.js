// Runs with `expo prebuild`: what no setting of Expo's says about the iPhone app.
const { withEntitlementsPlist } = require('expo/config-plugins');

/**
 * The package for notifications claims Apple's push service, which only paid accounts may use: with any other, Xcode
 * refuses to build for an iPhone. Nothing here is sent that way; the vendor's SDK for push will claim it again.
 */
module.exports = config =>
  withEntitlementsPlist(config, it => {
    delete it.modResults['aps-environment'];
    return it;
  });
