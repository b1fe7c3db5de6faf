// Mends the library that plays films.
const editPackage = require('./edit_package');

const SHRINK = 'paramsBuilder.setAutoEnterEnabled(autoEnterPiP)';
const BUILT = '    }.build()';

module.exports = editPackage('expo-video', {
  android: {
    'android/src/main/java/expo/modules/video/utils/PictureInPictureUtils.kt': [
      // Each film says that it does not shrink into a corner. Some makers' Android 12 lacks the word for it, and the app
      // would end there.
      [SHRINK, `runCatching { ${SHRINK} }`],
    ],
    'android/src/main/java/expo/modules/video/player/VideoPlayer.kt': [
      // Some newer phones draw no faster than the film that shows, mostly 30 times a second. That goes for the whole app, so
      // swipes and lists would stutter.
      [BUILT, `${BUILT}.apply { videoChangeFrameRateStrategy = C.VIDEO_CHANGE_FRAME_RATE_STRATEGY_OFF }`],
    ],
  },
});
