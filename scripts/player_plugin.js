// Mends the library that plays films.
const editPackage = require('./edit_package');

const SHRINK = 'paramsBuilder.setAutoEnterEnabled(autoEnterPiP)';
const ON_MAIN_THREAD = '    appContext.mainQueue.launch {\n';
const FIRST_ORDER = '      subtitles.setSubtitlesEnabled(false)\n';
const SESSION = 'buildBasicMediaSession(context, player)';
const ON_PLAYING = '  var playing by IgnoreSameSet(false) { new, old ->\n';
const LAST_WORD = '      player.removeListener(playerListener)\n';
const INDEX = ' = StandaloneDatabaseProvider(context)\n';

/**
 * Kept films are listed in a database, which is opened with each start. Where a full phone cannot open it, the app would
 * end there; now the list is begun anew in memory, which also frees the room that the films took.
 */
const OPENED_INDEX = ` = object : DatabaseProvider {
    private val stored = StandaloneDatabaseProvider(context)
    private val database by lazy {
      try {
        stored.writableDatabase
      } catch (error: android.database.SQLException) {
        android.database.sqlite.SQLiteDatabase.create(null)
      }
    }

    override fun getWritableDatabase() = database
    override fun getReadableDatabase() = database
  }
`;

module.exports = editPackage('expo-video', {
  android: {
    'android/src/main/java/expo/modules/video/VideoCache.kt': [[INDEX, OPENED_INDEX]],
    'android/src/main/java/expo/modules/video/utils/PictureInPictureUtils.kt': [
      // Each film says that it does not shrink into a corner. Some makers' Android 12 lacks the word for it, and the app
      // would end there.
      [SHRINK, `runCatching { ${SHRINK} }`],
    ],
    'android/src/main/java/expo/modules/video/player/VideoPlayer.kt': [
      // Some newer phones draw no faster than the film that shows, mostly 30 times a second. That goes for the whole app, so
      // swipes and lists would stutter. The player is made on JavaScript's thread, but takes orders on the main one only.
      [
        ON_MAIN_THREAD + FIRST_ORDER,
        `${ON_MAIN_THREAD}      player.videoChangeFrameRateStrategy = C.VIDEO_CHANGE_FRAME_RATE_STRATEGY_OFF
${FIRST_ORDER}`,
      ],
      // Each player asks for the buttons of headphones. A silent one would take them from the music that its user listens to.
      [`mediaSession: MediaSession = ${SESSION}`, 'mediaSession: MediaSession? = null'],
      [ON_PLAYING, `${ON_PLAYING}    if (new && !muted && mediaSession == null) mediaSession = ${SESSION}\n`],
      ['    mediaSession.release()', '    mediaSession?.release()'],
      // It may have begun to play since.
      [LAST_WORD, `${LAST_WORD}      mediaSession?.release()\n`],
    ],
    'android/src/main/java/expo/modules/video/playbackService/ExpoVideoPlaybackService.kt': [
      ['videoPlayer.mediaSession.release()', 'videoPlayer.mediaSession?.release()'],
    ],
  },
});
