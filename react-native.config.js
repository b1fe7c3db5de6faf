/** Only Android needs these; an iPhone does both by itself. */
const onlyAndroid = { platforms: { ios: null } };

module.exports = {
  dependencies: {
    '@react-native-community/geolocation': onlyAndroid,
    'react-native-background-actions': onlyAndroid,
  },
};
