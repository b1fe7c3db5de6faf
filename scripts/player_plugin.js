// Mends the library that plays films.
const editPackage = require('./edit_package');

const SHRINK = 'paramsBuilder.setAutoEnterEnabled(autoEnterPiP)';

module.exports = editPackage('expo-video', {
  android: {
    'android/src/main/java/expo/modules/video/utils/PictureInPictureUtils.kt': [
      // Each film says that it does not shrink into a corner. Some makers' Android 12 lacks the word for it, and the app
      // would end there.
      [SHRINK, `runCatching { ${SHRINK} }`],
    ],
  },
});
