// The native halves of the packages. Everything in `src`, and the packages' own scripts where they run, is real.
/* global afterAll, beforeAll, jest */
require('react-native-gesture-handler/jestSetup');

// The app runs by itself here, as on a phone, and not in the steps of a test.
globalThis.IS_REACT_ACT_ENVIRONMENT = false;
// What React still has to do loads more of the app, which nothing can after the end.
afterAll(() => require('node:timers/promises').setTimeout(50));

const SCREEN = { width: 375, height: 812, scale: 3, fontScale: 1 };
const INSETS = { top: 44, right: 0, bottom: 34, left: 0 };

const standIn = (name, make) => jest.doMock(name, () => ({ __esModule: true, ...make() }));
/** Without its native half, which iPhones lack, such a package fails as soon as it is loaded. */
const standInForAndroid = (name, make) =>
  standIn(name, () => {
    if (require('react-native').Platform.OS === 'ios') throw new Error(`iPhones lack ${name}`);
    return make();
  });
const view = name => props => require('react').createElement(name, props);
const subscription = () => ({ remove() {} });
const done = async () => {};
const granted = async () => ({ granted: true, status: 'granted' });
const picture = () => require('./disk').copyOf('public/icon.png');

globalThis.performance.mark = () => {};

// Requests.
standIn('react-native/Libraries/Network/RCTNetworking', () => ({ default: require('./network').networking }));
standIn('expo/src/winter/fetch/ExpoFetchModule', () => ({
  ExpoFetchModule: require('./network').fetchModule(),
}));
globalThis.XMLHttpRequest = require('react-native/Libraries/Network/XMLHttpRequest').default;
globalThis.FormData = jest
  .requireActual('expo/src/winter/FormData')
  .installFormDataPatch(require('react-native/Libraries/Network/FormData').default);
globalThis.WebSocket = require('../node_modules/ws/index.js');

// Places, by the phones' own layout engine.
const {
  AppState,
  DeviceEventEmitter,
  Dimensions,
  Linking,
  NativeModules,
  Platform,
} = require('react-native');
Dimensions.set({ window: SCREEN, screen: SCREEN });
beforeAll(() => require('./layout/phone_layout').PhoneLayout.load());
const boxOf = view => require('./layout/measures').boxOf(view);
Object.assign(require('@react-native/jest-preset/jest/MockNativeMethods').default, {
  measure(answer) {
    const { x, y, width, height } = boxOf(this);
    answer(0, 0, width, height, x, y);
  },
  measureInWindow(answer) {
    const { x, y, width, height } = boxOf(this);
    answer(x, y, width, height);
  },
  measureLayout(from, answer) {
    const [own, around] = [boxOf(this), boxOf(from)];
    answer(own.x - around.x, own.y - around.y, own.width, own.height);
  },
  getBoundingClientRect() {
    const { x, y, width, height } = boxOf(this);
    return { x, y, width, height, top: y, left: x, right: x + width, bottom: y + height };
  },
});
require('react-native/Libraries/ReactNative/RendererProxy').findNodeHandle = it => (it ? 1 : null);
standIn('react-native-safe-area-context/lib/commonjs/InitialWindow', () => ({
  initialWindowMetrics: { frame: { x: 0, y: 0, width: SCREEN.width, height: SCREEN.height }, insets: INSETS },
}));

require('./keyboard');

// Motion.
jest.doMock('react-native-worklets', () =>
  require('./worklets').watched(jest.requireActual('react-native-worklets/src/mock')),
);
jest.doMock('react-native-reanimated', () =>
  require('./worklets').watched(jest.requireActual('react-native-reanimated')),
);

// Storage.
const stores = (globalThis.phoneStores = { preferences: new Map(), cache: new Map(), secure: new Map() });
standIn('react-native-mmkv', () => ({
  existsMMKV: id => stores[id].size > 0,
  createMMKV({ id, encryptionKey = '' }) {
    // HybridMMKV.cpp
    if (encryptionKey.length > 32) throw new Error('The key is too long');
    const store = (stores[id] ??= new Map());
    return {
      getString: key => store.get(key),
      set(key, text) {
        if (!key || typeof text !== 'string') throw new Error(`"${key}" cannot be kept`);
        store.set(key, text);
      },
      remove: key => store.delete(key),
      clearAll: () => store.clear(),
      getAllKeys: () => [...store.keys()],
    };
  },
}));
// Each of the app's safes has a place of its own: SecureStoreModule.kt, SecureStoreModule.swift.
const inSafe = (key, { keychainService = '' }) => keychainService + key;
standIn('expo-secure-store/build/ExpoSecureStore', () => ({
  default: {
    getValueWithKeyAsync: async (key, options) => stores.secure.get(inSafe(key, options)) ?? null,
    setValueWithKeyAsync: async (text, key, options) => void stores.secure.set(inSafe(key, options), text),
  },
}));
standIn('expo-file-system', () => require('./disk').fileSystem);
standIn('expo-asset', () => ({
  Asset: {
    fromModule: path => ({
      uri: `file://${path}`,
      downloadAsync: async () => ({ localUri: `file://${path}` }),
    }),
  },
}));
standIn('expo-font', () => ({ loadAsync: done }));

// The device.
// The preset's loader answers by a callback, and is made anew each time that it is read.
const pictureSize = Platform.OS === 'ios' ? [320, 240] : { width: 320, height: 240 };
Object.defineProperty(NativeModules, 'ImageLoader', {
  value: { ...NativeModules.ImageLoader, getSize: async () => pictureSize },
});
// What no app of the phone opens fails: IntentModule.kt, RCTLinkingManager.mm.
Linking.openURL.mockImplementation(async url => {
  if (!/^(https?|tel|sms|mailto):/.test(url)) throw new Error(`Could not open URL '${url}'`);
});
// Android's first answer comes before the system has told it anything: ConnectivityReceiver.java.
const connection = type => ({
  type,
  isConnected: type !== 'unknown',
  isInternetReachable: type !== 'unknown',
  details: type === 'unknown' ? null : { isConnectionExpensive: true, cellularGeneration: '4g' },
});
let isConnectionKnown = Platform.OS === 'ios';
Object.defineProperty(NativeModules, 'RNCNetInfo', {
  value: {
    configure() {},
    addListener() {},
    removeListeners() {},
    async getCurrentState() {
      if (isConnectionKnown) return connection('cellular');
      isConnectionKnown = true;
      setTimeout(() => DeviceEventEmitter.emit('netInfo.networkStatusDidChange', connection('cellular')));
      return connection('unknown');
    },
  },
});
jest.doMock('react-native-permissions', () => require('./permissions').standIn());
standIn('expo-crypto', () => ({
  randomUUID: require('node:crypto').randomUUID,
  getRandomValues: require('node:crypto').randomFillSync,
}));
standIn('expo-application', () => ({
  nativeApplicationVersion: '1.0.0',
  nativeBuildVersion: '100',
  getAndroidId: () => 'android-id',
  getIosIdForVendorAsync: async () => 'vendor-id',
}));
standIn('expo-location', () => ({
  Accuracy: {},
  hasServicesEnabledAsync: async () => true,
  async getCurrentPositionAsync() {
    require('./permissions').insist(/LOCATION/);
    return { coords: { latitude: 39.9, longitude: 116.4 } };
  },
}));
standInForAndroid('@react-native-community/geolocation', () => ({
  default: {
    setRNConfiguration() {},
    getCurrentPosition: answer => answer({ coords: { latitude: 30.2, longitude: 120.1 } }),
  },
}));
standInForAndroid('react-native-background-actions', () => ({
  default: { start: async task => void task() },
}));
standInForAndroid('expo-intent-launcher', () => ({ ActivityAction: {}, startActivityAsync: done }));
standIn('expo-notifications/build/setBadgeCountAsync', () => ({ default: done, setBadgeCountAsync: done }));
standIn('expo-keep-awake', () => ({
  useKeepAwake() {},
  activateKeepAwakeAsync: done,
  deactivateKeepAwake: done,
}));
standIn('expo-brightness', () => ({
  getBrightnessAsync: async () => 0.5,
  setBrightnessAsync: done,
  restoreSystemBrightnessAsync: done,
}));
standIn('react-native-volume-manager', () => require('./media'));
// Behind another app there is no window to show a file in, and so no end (`FileViewerTurbo.mm`, `keyWindow`).
standIn('react-native-file-viewer-turbo', () => ({
  open: jest.fn(() => (AppState.currentState === 'background' ? new Promise(() => {}) : done())),
}));

// Web pages.
standIn('react-native-webview/lib/NativeRNCWebViewModule', () => ({ default: {} }));
standIn('@preeternal/react-native-cookie-manager', () => ({
  default: { set: jest.fn(async () => true), clearAllStores: jest.fn(async () => {}) },
}));

// Pictures and sound.
standIn('expo-video', () => ({
  ...require('./sound').expoVideo,
  VideoView: view('VideoView'),
  setVideoCacheSizeAsync: jest.fn(done),
}));
standIn('expo-audio', () => require('./sound').expoAudio);
Object.assign(globalThis.expo.modules, {
  Talk: require('./sound').talk,
  Headphones: require('./sound').headphones,
  Pictures: require('./media').pictures,
  SystemButtons: { setDark: jest.fn(done) },
});
class Stream {
  track = { stop() {} };
  getTracks = () => [this.track];
  toURL = () => 'stream';
  release() {}
}
// No second app is there to connect to.
standIn('react-native-webrtc', () => ({
  MediaStream: Stream,
  mediaDevices: { getUserMedia: async () => new Stream() },
  RTCAudioSession: require('./sound').webRtc,
  RTCView: view('RTCView'),
}));
// Once used, DeviceMotion runs at each return to an Android app, as often as the screen is drawn.
standIn('expo-sensors', () => ({ Accelerometer: { addListener: subscription, setUpdateInterval() {} } }));
standIn('expo-camera', () => ({ CameraView: require('./media').CameraView }));
standIn('expo-video-thumbnails', () => ({
  getThumbnailAsync: async () => ({ uri: picture(), width: 360, height: 640 }),
}));
standIn('react-native-compressor', () => ({
  getVideoMetaData: async () => ({ duration: 10 }),
  Video: {
    compress: require('./media').compressFilm,
    activateBackgroundTask: async () => '',
    deactivateBackgroundTask: async () => '',
  },
}));
standIn('expo-media-library', () => ({
  getPermissionsAsync: granted,
  requestPermissionsAsync: granted,
  Asset: { create: require('./media').addToAlbum },
}));
standIn('expo-image-picker', () => require('./media'));
standIn('expo-document-picker', () => require('./media'));
standIn('expo-image-manipulator', () => ({ SaveFormat: {}, ...require('./media') }));
