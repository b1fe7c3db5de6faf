/**
 * Packages for Android only; iOS needs neither. Importing them throws without their native module, so only
 * `*.android.ts` files do.
 */
const onlyAndroid = { platforms: { ios: null } };

module.exports = {
  dependencies: {
    '@react-native-community/geolocation': onlyAndroid,
    'react-native-background-actions': onlyAndroid,
  },
};
