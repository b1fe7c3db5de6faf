// Mocks audio and video. iOS has one audio session for the whole app: each player, recorder and call changes its
// category, its mode and whether it is active, and the last change wins.

const { AppState, Platform } = require('react-native');
const { insist } = require('./permissions');
const isAndroid = Platform.OS === 'android';

let isActive = false;

/** `AVAudioSession`, as far as the packages use it. */
const session = {
  category: 'soloAmbient',
  mode: 'default',
  /** @type {string[]} */
  options: [],
  /** Whether the loudspeaker replaces headphones, until the next `overrideOutputAudioPort`. */
  isOverridden: false,

  setCategory(
    /** @type {string} */ category,
    { mode = session.mode, options = /** @type {string[]} */ ([]) } = {},
  ) {
    // iOS throws error -50: this option needs a category that can record.
    if (category === 'playback' && options.includes('allowBluetoothHFP')) throw new Error('-50');
    Object.assign(session, { category, mode, options });
  },

  get isActive() {
    return isActive;
  },
  /** Deactivating stops all players, and iOS does not resume them: `setActive(_:options:)`, `isBusy`. */
  set isActive(value) {
    isActive = value;
    if (!isAndroid && !value) for (const it of players) it.interrupt();
  },

  /** Where the other side of a WebRTC call is heard, or null while the session does not fit a call. */
  get talk() {
    if (session.category !== 'playAndRecord' || !session.isActive) return null;
    if (session.isOverridden) return 'speaker';
    if (phone.hasHeadphones) return 'headphones';
    return session.options.includes('defaultToSpeaker') ? 'speaker' : 'earpiece';
  },

  /** WebRTC configures the session itself when the call's audio starts: RTCAudioSessionConfiguration.m:62-71. */
  startTalk() {
    // iOS throws '!rec': an app in the background cannot open the microphone, only keep it open.
    if (AppState.currentState === 'background' && !phone.hasMicrophone) return;
    phone.hasMicrophone = true;
    session.setCategory('playAndRecord', { mode: 'voiceChat', options: ['allowBluetoothHFP'] });
    webRtc.setActive(true);
  },
  /** Simulates the end of the call's audio, shortly after the last connection was closed. */
  endTalk() {
    phone.hasMicrophone = false;
    webRtc.setActive(false);
  },
};

/** WebRTC counts activations, and deactivates the session only when the last of them has ended. */
const webRtc = {
  isActive: false,
  activations: 0,

  /** See `setActive:error:` in RTCAudioSession.mm. */
  setActive(/** @type {boolean} */ value) {
    const isSet = value ? !webRtc.isActive : webRtc.isActive && webRtc.activations === 1;
    if (isSet) webRtc.isActive = session.isActive = value;
    webRtc.activations += value ? 1 : -1;
  },
  audioSessionDidActivate() {
    webRtc.activations++;
    webRtc.isActive = true;
  },
  audioSessionDidDeactivate() {
    webRtc.activations--;
    webRtc.isActive = false;
  },
};

const phone = {
  hasHeadphones: false,
  /** Set by the mute switch or the volume keys. */
  isSilent: false,
  isDarkAtEar: false,
  hasMicrophone: false,
  playsBehind: false,

  // Android's `AudioManager`.
  isInTalk: false,
  /** Whether the app has the audio focus: other apps' music pauses. */
  hasFocus: false,
  /** @type {string | null} */
  output: null,
  playsInSilentMode: true,
  /** What expo-audio's sounds do to other apps' music. */
  interruptionMode: 'mixWithOthers',
  isEnabled: true,

  get talk() {
    return isAndroid ? phone.output : session.talk;
  },
};

/** Mock of the app's own module: modules/talk/android/…/Talk.kt, modules/talk/ios/TalkModule.swift. */
const talk = {
  async lead(/** @type {string | null} */ output) {
    if (!isAndroid) {
      phone.isDarkAtEar = output === 'earpiece';
      if (output !== 'speaker') session.isOverridden = output === 'loudspeaker';
      return;
    }
    phone.isInTalk = phone.hasFocus = !!output;
    phone.output = output && (phone.hasHeadphones ? 'headphones' : output);
    if (output === 'loudspeaker') phone.output = 'speaker';
    phone.isDarkAtEar = phone.output === 'earpiece';
  },
  async keepMicrophone(/** @type {boolean} */ isKept) {
    if (!isKept) phone.hasMicrophone = session.mode === 'voiceChat';
    else if (session.category === 'playAndRecord' && AppState.currentState !== 'background')
      phone.hasMicrophone = true;
  },

  listeners: /** @type {Set<(event: { isOn: boolean }) => void>} */ (new Set()),
  addListener(/** @type {string} */ _, /** @type {(event: { isOn: boolean }) => void} */ listener) {
    talk.listeners.add(listener);
    return { remove: () => talk.listeners.delete(listener) };
  },
  speakOnTelephone(/** @type {boolean} */ isOn) {
    for (const it of talk.listeners) it({ isOn });
  },
};

/** Expo's class for objects that live on the native side. */
class SharedObject {
  isReleased = false;
  /** @type {Set<{ name: string, listener: (event: object) => void }>} */
  listeners = new Set();
  addListener(/** @type {string} */ name, /** @type {(event: object) => void} */ listener) {
    const entry = { name, listener };
    this.listeners.add(entry);
    return { remove: () => this.listeners.delete(entry) };
  }
  /** Events reach JavaScript asynchronously: JNIUtils.cpp, emitEventOnJSIObject. */
  emit(/** @type {string} */ name, event = {}) {
    setTimeout(() => {
      for (const it of [...this.listeners]) if (it.name === name) it.listener(event);
    });
  }
  /** Afterwards the object emits nothing, and any use of it throws: SharedObject.cpp, SharedObjectRegistry.kt. */
  release() {
    if (this.isReleased) return;
    this.isReleased = true;
    this.listeners.clear();
    const refuse = () => {
      throw new Error('Cannot use shared object that was already released');
    };
    const names = new Set(Object.keys(this));
    for (let it = Object.getPrototypeOf(this); it !== SharedObject.prototype; it = Object.getPrototypeOf(it))
      for (const name of Object.getOwnPropertyNames(it)) names.add(name);
    for (const name of names)
      if (!/^(constructor|release|isReleased|listeners)$/.test(name))
        Object.defineProperty(this, name, { get: refuse, set: refuse });
  }
}

/** The URLs of the videos that were loaded over the network, with an entry for each load. */
const fetched = /** @type {string[]} */ ([]);

/** Players that were not released: leaks. `remove` does not release a player: expo-audio's AudioModule.kt:544-546. */
const players = new Set();

const QUEUE_TIME = 70;

/** Mock of expo-video's player. */
class VideoPlayer extends SharedObject {
  repeats = false;
  /** No getter: the app must not read `loop`, which blocks JavaScript until the UI thread is free (VideoModule.kt). */
  set loop(/** @type {boolean} */ loop) {
    this.repeats = loop;
  }
  #currentTime = 0;
  playing = false;
  // The documentation says that "auto" is the default, but it is "doNotMix": ios/VideoPlayer.swift:19.
  #audioMixingMode = 'doNotMix';
  volume = 1;
  #userVolume = 1;
  #muted = false;
  #isWanted = false;
  /** @type {ReturnType<typeof setInterval> | undefined} */
  #clock;
  #lacksData = false;

  constructor() {
    super();
    players.add(this);
    // Android calls `prepare` before there is a source, which fires `playToEnd`: VideoModule.kt; VideoPlayer.kt,
    // setStatus.
    if (isAndroid) this.emit('playToEnd');
    // iOS may fire `sourceLoad` for the initial null source: ios/VideoPlayer.swift, VideoPlayerObserver.swift.
    else this.emit('sourceLoad', { videoSource: null, duration: null, availableVideoTracks: [] });
  }
  /**
   * A player that buffers reports itself as paused, and resumes by itself: `Player.isPlaying` of Android,
   * ios/VideoPlayerObserver.swift:380-406.
   */
  set lacksData(/** @type {boolean} */ lacksData) {
    this.#lacksData = lacksData;
    this.emit('statusChange', { status: lacksData ? 'loading' : 'readyToPlay' });
    this.#change(this.#isWanted);
  }
  /**
   * Android fires `timeUpdate` also while paused, iOS only while playing: IntervalUpdateClock.kt,
   * VideoPlayerObserver.swift.
   */
  set timeUpdateEventInterval(/** @type {number} */ seconds) {
    clearInterval(this.#clock);
    const tell = () => {
      if (this.playing) this.currentTime += seconds;
      if (this.playing || isAndroid)
        this.emit('timeUpdate', { currentTime: this.currentTime, bufferedPosition: this.source ? 10 : -1 });
    };
    this.#clock = setInterval(tell, 1000 * seconds);
  }
  get currentTime() {
    return this.#currentTime;
  }
  /** A jump back from the end resumes the video on Android, unless it was paused there. */
  set currentTime(seconds) {
    this.#currentTime = seconds;
    this.#change(this.#isWanted);
  }
  get audioMixingMode() {
    return this.#audioMixingMode;
  }
  set audioMixingMode(mode) {
    this.#audioMixingMode = mode;
    VideoPlayer.setAudioSessionLater();
  }
  get muted() {
    return this.#muted;
  }
  set muted(muted) {
    VideoPlayer.setAudioSessionLater();
    if (muted === this.#muted) return;
    this.#muted = muted;
    if (isAndroid) setTimeout(() => this.#setVolume(muted ? 0 : this.#userVolume), 20);
  }
  /**
   * Race on Android: if the volume 0 of a mute arrives after the unmute, it is stored as the user's volume, and the
   * player stays silent (VideoPlayer.kt, `muted`, `onVolumeChanged`).
   */
  #setVolume(/** @type {number} */ volume) {
    if (this.isReleased) return;
    this.volume = volume;
    if (!this.#muted) this.#userVolume = volume;
  }
  async replaceAsync(/** @type {{ uri: string, useCaching?: boolean }} */ source) {
    await null;
    if (this.isReleased) return;
    this.source = source;
    fetched.push(source.uri);
    // Portrait videos report the size of the camera's sensor: ios/Records/Tracks.swift:100,
    // android/…/records/VideoSize.kt:13.
    // iOS knows no size for some live streams: ios/Utils/AVAssetVariant+VideoTracks.swift.
    const size = /m3u8/.test(source.uri) && !isAndroid ? null : { width: 640, height: 360 };
    this.emit('sourceLoad', { videoSource: source, duration: 10, availableVideoTracks: [{ size }] });
    this.emit('statusChange', { status: 'readyToPlay' });
  }
  play() {
    this.#change(true);
  }
  pause() {
    this.#change(false);
  }
  interrupt() {
    this.#change(false);
  }
  /** The video ends and keeps its position: `play` does not restart it on either system, and `timeUpdate` goes on. */
  finish() {
    // The buffer is empty at the end, and iOS need not report when it is full again: VideoPlayerObserver.swift.
    if (!isAndroid) this.emit('statusChange', { status: 'loading' });
    this.emit('playToEnd');
    // Without a cache Android loads the URL again for each loop: VideoModule.kt, `loop`, and DataSourceUtils.kt.
    if (this.repeats && !this.source?.useCaching && isAndroid) fetched.push(this.source?.uri ?? '');
    if (!this.repeats) {
      const isWanted = isAndroid && this.#isWanted;
      this.#change(false);
      this.#isWanted = isWanted;
    }
    // The duration is a rounded float, so the last position can be a little less than the duration: VideoPlayer.kt.
    this.emit('timeUpdate', { currentTime: this.repeats ? 0 : 9.999, bufferedPosition: 10 });
  }
  async generateThumbnailsAsync() {
    return [{ width: 36, height: 64 }];
  }
  /**
   * A released player neither fires its last pause nor updates the audio session: ios/VideoPlayer.swift, releasePlayer.
   */
  release() {
    clearInterval(this.#clock);
    players.delete(this);
    super.release();
  }
  #change(/** @type {boolean} */ isWanted) {
    this.#isWanted = isWanted;
    const playing = isWanted && !this.#lacksData;
    if (playing === this.playing) return;
    this.playing = playing;
    this.emit('playingChange', { isPlaying: playing });
    VideoPlayer.setAudioSessionLater();
  }

  /** iOS sets the session on a dispatch queue, which may take 70 ms: ios/VideoManager.swift:110-116. */
  static setAudioSessionLater() {
    if (!isAndroid) setTimeout(VideoPlayer.setAudioSession, QUEUE_TIME);
  }

  /** See ios/VideoManager.swift:118-163. Errors of the session are only logged. */
  static setAudioSession() {
    const playing = [...players].filter(it => it instanceof VideoPlayer && it.playing);
    const isAloud = playing.some(it => !it.muted);
    const isAlone = playing.some(it => it.audioMixingMode === 'doNotMix');
    const others = session.options.filter(it => it !== 'mixWithOthers');
    try {
      session.setCategory('playback', {
        mode: 'moviePlayback',
        options: isAloud || isAlone ? others : [...others, 'mixWithOthers'],
      });
    } catch {}
    if (isAloud || isAlone) session.isActive = true;
  }

  /**
   * Pauses all players when the app goes to the background; neither system resumes them. Android skips those that
   * buffer: ios/VideoManager.swift:95-107, android/…/managers/VideoManager.kt:149-192.
   */
  static leaveApp() {
    for (const it of players) if (it instanceof VideoPlayer && (it.playing || !isAndroid)) it.pause();
  }
}

/** Mock of expo-audio's player. */
class AudioPlayer extends SharedObject {
  loop = false;
  volume = 1;
  playing = false;

  constructor(/** @type {unknown} */ _source, { keepAudioSessionActive = false } = {}) {
    super();
    this.keepsSession = keepAudioSessionActive;
    players.add(this);
  }
  get isAudible() {
    return this.playing && !(phone.isSilent && /ambient/i.test(session.category));
  }
  /** Android does not start a player while the phone is silent: AudioModule.kt:467-474. */
  play() {
    if (isAndroid && ((phone.isSilent && !phone.playsInSilentMode) || !phone.isEnabled)) return;
    session.isActive = true;
    this.playing = true;
    // The player buffers first, and meanwhile reports itself as paused.
    this.emit('playbackStatusUpdate', { playing: false, didJustFinish: false, isBuffering: true });
    this.emit('playbackStatusUpdate', { playing: true, didJustFinish: false });
  }
  interrupt() {
    if (!this.playing) return;
    this.playing = false;
    this.emit('playbackStatusUpdate', { playing: false, didJustFinish: false });
  }
  pause() {
    this.playing = false;
    this.emit('playbackStatusUpdate', { playing: false, didJustFinish: false });
    if (!this.keepsSession) AudioPlayer.deactivate();
  }
  /** Simulates that the sound has reached its end. */
  finish() {
    this.playing = false;
    this.emit('playbackStatusUpdate', { playing: false, didJustFinish: true });
    if (!this.keepsSession) AudioPlayer.deactivate();
  }
  remove() {}
  release() {
    players.delete(this);
    super.release();
  }

  /** The app goes to the background: Android's AudioModule.kt:286-295, ios/AudioModule.swift:98-101. */
  static leaveApp() {
    if (phone.playsBehind) return;
    for (const it of players) if (it instanceof AudioPlayer) it.interrupt();
  }

  /** Deactivates the session even if a call or a video still needs it: ios/AudioModule.swift:828-842. */
  static deactivate() {
    setTimeout(() => {
      if (![...players].some(it => it instanceof AudioPlayer && it.playing)) session.isActive = false;
    }, 100);
  }
}

/**
 * Mock of the app's own module, which reports Android's `ACTION_AUDIO_BECOMING_NOISY`:
 * modules/talk/android/…/HeadphonesModule.kt.
 */
const headphoneListeners = /** @type {Set<() => void>} */ (new Set());
const headphones = {
  addListener(/** @type {string} */ _, /** @type {() => void} */ listener) {
    headphoneListeners.add(listener);
    return { remove: () => headphoneListeners.delete(listener) };
  },
};

/** Simulates that the user unplugs the headphones. iOS then pauses all players. On Android the app has to do so. */
function pullHeadphonesOut() {
  if (isAndroid) for (const it of headphoneListeners) it();
  else for (const it of players) it.pause();
}

/** Mock of expo-audio's microphone stream: ios/AudioStream.swift:29-112. */
class AudioStream extends SharedObject {
  isStreaming = false;
  async start() {
    await new Promise(resolve => setTimeout(resolve, 20));
    insist(/MICROPHONE|RECORD_AUDIO/);
    session.setCategory('record', { mode: 'measurement' });
    session.isActive = true;
    this.isStreaming = true;
  }
  stop() {
    if (!this.isStreaming) return;
    this.isStreaming = false;
    session.isActive = false;
  }
}

/**
 * On Android this ends the phone's call mode: AudioModule.kt:211-215, 918-921. On iOS the session keeps its mode if
 * there are options: ios/AudioModule.swift:756-821.
 */
async function setAudioModeAsync({
  playsInSilentMode = true,
  allowsRecording = false,
  interruptionMode = 'mixWithOthers',
  shouldRouteThroughEarpiece = false,
  shouldPlayInBackground = false,
}) {
  phone.playsBehind = shouldPlayInBackground;
  phone.interruptionMode = interruptionMode;
  if (isAndroid) {
    phone.playsInSilentMode = playsInSilentMode;
    phone.isInTalk = shouldRouteThroughEarpiece;
    phone.output = shouldRouteThroughEarpiece ? 'earpiece' : 'speaker';
    return;
  }
  if (!playsInSilentMode) {
    // iOS rejects these combinations: AudioUtils.swift, validateAudioMode.
    if (allowsRecording || shouldPlayInBackground || interruptionMode === 'duckOthers')
      throw new Error('playsInSilentMode == false cannot be set on iOS');
    return session.setCategory(interruptionMode === 'doNotMix' ? 'soloAmbient' : 'ambient', {
      mode: 'default',
    });
  }
  const options = interruptionMode === 'doNotMix' ? [] : [interruptionMode];
  if (allowsRecording) {
    if (!shouldRouteThroughEarpiece) options.push('defaultToSpeaker');
    options.push('allowBluetoothHFP');
  }
  const category = allowsRecording ? 'playAndRecord' : 'playback';
  session.setCategory(category, options.length ? { options } : { mode: 'default' });
}

/** On Android no player starts while audio is inactive: AudioModule.kt, `audioEnabled`. */
async function setIsAudioActiveAsync(/** @type {boolean} */ isActive) {
  phone.isEnabled = isActive;
  if (!isActive) for (const it of players) if (it instanceof AudioPlayer) it.interrupt();
  session.isActive = isActive;
}

module.exports = {
  session,
  phone,
  talk,
  headphones,
  pullHeadphonesOut,
  webRtc,
  players,
  fetched,
  VideoPlayer,
  AudioPlayer,
  expoVideo: { createVideoPlayer: () => new VideoPlayer() },
  expoAudio: {
    createAudioPlayer: (/** @type {unknown} */ source, /** @type {object} */ options) =>
      new AudioPlayer(source, options),
    setAudioModeAsync,
    setIsAudioActiveAsync,
    AudioModule: { AudioStream },
  },
};
