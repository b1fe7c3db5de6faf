/**
 * Only Android needs these; an iPhone does both by itself. Their JavaScript fails where it finds nothing native, so only files
 * named `*.android.ts` import them.
 */
const onlyAndroid = { platforms: { ios: null } };

module.exports = {
  dependencies: {
    '@react-native-community/geolocation': onlyAndroid,
    'react-native-background-actions': onlyAndroid,
  },
};
