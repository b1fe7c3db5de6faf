// What sounds on a phone. An iPhone has one audio session for the whole app: each player, recorder and talk changes its
// category, its mode and whether it is active, and whoever comes last wins.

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
  /** Until the next choice, the loudspeaker goes before headphones. */
  isOverridden: false,

  setCategory(
    /** @type {string} */ category,
    { mode = session.mode, options = /** @type {string[]} */ ([]) } = {},
  ) {
    // Error -50: only a category with a microphone takes Bluetooth's.
    if (category === 'playback' && options.includes('allowBluetoothHFP')) throw new Error('-50');
    Object.assign(session, { category, mode, options });
  },

  get isActive() {
    return isActive;
  },
  /** Its end stops whatever plays, and nobody plays it again: `setActive(_:options:)`, `isBusy`. */
  set isActive(value) {
    isActive = value;
    if (!isAndroid && !value) for (const it of players) it.interrupt();
  },

  /** Of the connections below: the microphone is open, and the other side is heard at this place. */
  get talk() {
    if (session.category !== 'playAndRecord' || !session.isActive) return null;
    if (session.isOverridden) return 'speaker';
    if (phone.hasHeadphones) return 'headphones';
    return session.options.includes('defaultToSpeaker') ? 'speaker' : 'earpiece';
  },

  /** When its sound begins, WebRTC sets its own values: RTCAudioSessionConfiguration.m:62-71. */
  startTalk() {
    // Error '!rec': behind another app nobody gets the microphone who has not had it before.
    if (AppState.currentState === 'background' && !phone.hasMicrophone) return;
    phone.hasMicrophone = true;
    session.setCategory('playAndRecord', { mode: 'voiceChat', options: ['allowBluetoothHFP'] });
    webRtc.setActive(true);
  },
  /** A moment after the last connection has been closed. */
  endTalk() {
    phone.hasMicrophone = false;
    webRtc.setActive(false);
  },
};

/** WebRTC's own account of the session, which is off again with the last of those who have switched it on. */
const webRtc = {
  isActive: false,
  activations: 0,

  /** RTCAudioSession.mm, `setActive:error:`. */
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
  /** By its switch or its volume keys. */
  isSilent: false,
  isDarkAtEar: false,
  hasMicrophone: false,
  playsBehind: false,

  // Of Android's `AudioManager`.
  isInTalk: false,
  /** Other apps' music rests. */
  hasFocus: false,
  /** @type {string | null} */
  output: null,
  playsInSilentMode: true,
  /** What becomes of other apps' music beside expo-audio's sounds. */
  interruptionMode: 'mixWithOthers',
  isEnabled: true,

  get talk() {
    return isAndroid ? phone.output : session.talk;
  },
};

/** The app's own module: modules/talk/android/…/Talk.kt, modules/talk/ios/TalkModule.swift. */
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

/** An object of Expo's that lives on the native side. */
class SharedObject {
  isReleased = false;
  /** @type {Set<{ name: string, listener: (event: object) => void }>} */
  listeners = new Set();
  addListener(/** @type {string} */ name, /** @type {(event: object) => void} */ listener) {
    const entry = { name, listener };
    this.listeners.add(entry);
    return { remove: () => this.listeners.delete(entry) };
  }
  /** JavaScript hears of it when it has time: JNIUtils.cpp, emitEventOnJSIObject. */
  emit(/** @type {string} */ name, event = {}) {
    setTimeout(() => {
      for (const it of [...this.listeners]) if (it.name === name) it.listener(event);
    });
  }
  /** It tells nothing more then, and whoever still uses it fails: SharedObject.cpp, SharedObjectRegistry.kt. */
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

/** The addresses of films, once for each time that they have come over the network. */
const fetched = /** @type {string[]} */ ([]);

/** Those that have not been released. `remove` only forgets a player: expo-audio's AudioModule.kt:544-546. */
const players = new Set();

const QUEUE_TIME = 70;

/** expo-video. */
class VideoPlayer extends SharedObject {
  repeats = false;
  /** Asking for it holds up JavaScript until the thread that draws has time: VideoModule.kt. */
  set loop(/** @type {boolean} */ loop) {
    this.repeats = loop;
  }
  currentTime = 0;
  playing = false;
  // Not "auto", as its documentation has it: ios/VideoPlayer.swift:19.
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
    // It is told to prepare before it has a film, which counts as an end: VideoModule.kt; VideoPlayer.kt, setStatus.
    if (isAndroid) this.emit('playToEnd');
    // An iPhone's is told to play nothing, and may tell that this has loaded: ios/VideoPlayer.swift, VideoPlayerObserver.swift.
    else this.emit('sourceLoad', { videoSource: null, duration: null, availableVideoTracks: [] });
  }
  /** It waits, counts as paused, and goes on by itself: Android's `Player.isPlaying`, ios/VideoPlayerObserver.swift:380-406. */
  set lacksData(/** @type {boolean} */ lacksData) {
    this.#lacksData = lacksData;
    this.emit('statusChange', { status: lacksData ? 'loading' : 'readyToPlay' });
    this.#change(this.#isWanted);
  }
  /** Android tells its place at any time, an iPhone while it plays: IntervalUpdateClock.kt, VideoPlayerObserver.swift. */
  set timeUpdateEventInterval(/** @type {number} */ seconds) {
    clearInterval(this.#clock);
    const tell = () => {
      if (this.playing) this.currentTime += seconds;
      if (this.playing || isAndroid)
        this.emit('timeUpdate', { currentTime: this.currentTime, bufferedPosition: this.source ? 10 : -1 });
    };
    this.#clock = setInterval(tell, 1000 * seconds);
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
  /** Android takes a silence that is over when it comes for the user's wish: VideoPlayer.kt, `muted`, `onVolumeChanged`. */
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
    // Of an upright film, as the camera lay: ios/Records/Tracks.swift:100, android/…/records/VideoSize.kt:13.
    // Of some lives an iPhone knows none: ios/Utils/AVAssetVariant+VideoTracks.swift.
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
  /** It has come to its end, where it stays: neither system's `play` begins anew, and both go on telling its place. */
  finish() {
    this.emit('playToEnd');
    // Android opens the address again for each round: VideoModule.kt, `loop`, and DataSourceUtils.kt.
    if (this.repeats && !this.source?.useCaching && isAndroid) fetched.push(this.source?.uri ?? '');
    if (!this.repeats) this.#change(false);
    // VideoPlayer.kt: the duration is a float, and the place is none.
    this.emit('timeUpdate', { currentTime: this.repeats ? 0 : 9.999, bufferedPosition: 10 });
  }
  async generateThumbnailsAsync() {
    return [{ width: 36, height: 64 }];
  }
  /** Nobody hears of its last pause, nor does the session: ios/VideoPlayer.swift, releasePlayer. */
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

  /** On a queue of its own, which may take 70 ms: ios/VideoManager.swift:110-116. */
  static setAudioSessionLater() {
    if (!isAndroid) setTimeout(VideoPlayer.setAudioSession, QUEUE_TIME);
  }

  /** ios/VideoManager.swift:118-163. What the session refuses is only logged. */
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
   * ios/VideoManager.swift:95-107, android/…/managers/VideoManager.kt:149-192: nothing plays on by itself when the user is
   * back. Android passes over what waits for data.
   */
  static leaveApp() {
    for (const it of players) if (it instanceof VideoPlayer && (it.playing || !isAndroid)) it.pause();
  }
}

/** expo-audio's player. */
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
  /** On Android the phone's silence keeps it from the start: AudioModule.kt:467-474. */
  play() {
    if (isAndroid && ((phone.isSilent && !phone.playsInSilentMode) || !phone.isEnabled)) return;
    session.isActive = true;
    this.playing = true;
    // It loads first.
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
  /** It has come to its end. */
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

  /** Android's AudioModule.kt:286-295, the iPhones' AudioModule.swift:98-101. */
  static leaveApp() {
    if (phone.playsBehind) return;
    for (const it of players) if (it instanceof AudioPlayer) it.interrupt();
  }

  /** It knows of no talk and no video: ios/AudioModule.swift:828-842. */
  static deactivate() {
    setTimeout(() => {
      if (![...players].some(it => it instanceof AudioPlayer && it.playing)) session.isActive = false;
    }, 100);
  }
}

/** Hears Android's `ACTION_AUDIO_BECOMING_NOISY`: modules/talk/android/…/HeadphonesModule.kt. */
const headphoneListeners = /** @type {Set<() => void>} */ (new Set());
const headphones = {
  addListener(/** @type {string} */ _, /** @type {() => void} */ listener) {
    headphoneListeners.add(listener);
    return { remove: () => headphoneListeners.delete(listener) };
  },
};

/** An iPhone's players pause by themselves. None of Android's does so unless it is told to. */
function pullHeadphonesOut() {
  if (isAndroid) for (const it of headphoneListeners) it();
  else for (const it of players) it.pause();
}

/** expo-audio's open microphone: ios/AudioStream.swift:29-112. */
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
 * On Android it ends a talk's mode: AudioModule.kt:211-215, 918-921. On iPhones the mode stays as it was where there are
 * options: ios/AudioModule.swift:756-821.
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
    // AudioUtils.swift, validateAudioMode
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

/** On Android nobody plays from its end on: AudioModule.kt, `audioEnabled`. */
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
