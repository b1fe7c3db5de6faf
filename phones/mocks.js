// Mocks the native side of each package. All code in `src`, and the packages' own JavaScript where it can run, is real.
/* global afterAll, beforeAll, jest */
require('react-native-gesture-handler/jestSetup');

// The app renders by itself here, as on a phone, not inside `act`.
globalThis.IS_REACT_ACT_ENVIRONMENT = false;
// Waits for React's pending work, which still requires modules of the app: Jest refuses that once the tests have ended.
afterAll(() => require('node:timers/promises').setTimeout(50));

const SCREEN = { width: 375, height: 812, scale: 3, fontScale: 1 };
const INSETS = { top: 44, right: 0, bottom: 34, left: 0 };

const mockModule = (name, make) => jest.doMock(name, () => ({ __esModule: true, ...make() }));
/** Mocks a package for Android only. On iOS its native module is missing, so importing the package throws. */
const mockAndroidModule = (name, make) =>
  mockModule(name, () => {
    if (require('react-native').Platform.OS === 'ios') throw new Error(`iPhones lack ${name}`);
    return make();
  });
const view = name => props => require('react').createElement(name, props);
const subscription = () => ({ remove() {} });
const done = async () => {};
const granted = async () => ({ granted: true, status: 'granted' });
const picture = () => require('./disk').copyOf('public/icon.png');

globalThis.performance.mark = () => {};

// Network.
mockModule('react-native/Libraries/Network/RCTNetworking', () => ({
  default: require('./network').networking,
}));
mockModule('expo/src/winter/fetch/ExpoFetchModule', () => ({
  ExpoFetchModule: require('./network').fetchModule(),
}));
globalThis.XMLHttpRequest = require('react-native/Libraries/Network/XMLHttpRequest').default;
globalThis.FormData = jest
  .requireActual('expo/src/winter/FormData')
  .installFormDataPatch(require('react-native/Libraries/Network/FormData').default);
globalThis.WebSocket = require('../node_modules/ws/index.js');

// Layout: `measure…` returns what Yoga, the phones' layout engine, computes.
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
mockModule('react-native-safe-area-context/lib/commonjs/InitialWindow', () => ({
  initialWindowMetrics: { frame: { x: 0, y: 0, width: SCREEN.width, height: SCREEN.height }, insets: INSETS },
}));

require('./keyboard');

// Animations: reports worklets that would crash on the UI thread.
jest.doMock('react-native-worklets', () =>
  require('./worklets').watched(jest.requireActual('react-native-worklets/src/mock')),
);
jest.doMock('react-native-reanimated', () =>
  require('./worklets').watched(jest.requireActual('react-native-reanimated')),
);

// Storage.
const stores = (globalThis.phoneStores = { preferences: new Map(), cache: new Map(), secure: new Map() });
mockModule('react-native-mmkv', () => ({
  existsMMKV: id => stores[id].size > 0,
  createMMKV({ id, encryptionKey = '' }) {
    // HybridMMKV.cpp refuses longer keys.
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
// Each `keychainService` has its own entries: SecureStoreModule.kt, SecureStoreModule.swift.
const inSafe = (key, { keychainService = '' }) => keychainService + key;
mockModule('expo-secure-store/build/ExpoSecureStore', () => ({
  default: {
    getValueWithKeyAsync: async (key, options) => stores.secure.get(inSafe(key, options)) ?? null,
    setValueWithKeyAsync: async (text, key, options) => void stores.secure.set(inSafe(key, options), text),
  },
}));
mockModule('expo-file-system', () => require('./disk').fileSystem);
mockModule('expo-asset', () => ({
  Asset: {
    fromModule: path => ({
      uri: `file://${path}`,
      downloadAsync: async () => ({ localUri: `file://${path}` }),
    }),
  },
}));
mockModule('expo-font', () => ({ loadAsync: done }));

// The device.

const pictureSize = Platform.OS === 'ios' ? [320, 240] : { width: 320, height: 240 };
// Replaces the whole module: jest-expo creates a new mock at each access, and its `getSize` returns no promise.
Object.defineProperty(NativeModules, 'ImageLoader', {
  value: { ...NativeModules.ImageLoader, getSize: async () => pictureSize },
});
// Rejects a URL that no installed app can open: IntentModule.kt, RCTLinkingManager.mm.
Linking.openURL.mockImplementation(async url => {
  if (!/^(https?|tel|sms|mailto):/.test(url)) throw new Error(`Could not open URL '${url}'`);
});
// Android's first reply is "unknown", before the system has reported a connection: ConnectivityReceiver.java.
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
jest.doMock('react-native-permissions', () => require('./permissions').mockPermissions());
mockModule('expo-crypto', () => ({
  randomUUID: require('node:crypto').randomUUID,
  getRandomValues: require('node:crypto').randomFillSync,
}));
mockModule('expo-application', () => ({
  nativeApplicationVersion: '1.0.0',
  nativeBuildVersion: '100',
  getAndroidId: () => 'android-id',
  getIosIdForVendorAsync: async () => 'vendor-id',
}));
mockModule('expo-location', () => ({
  Accuracy: {},
  hasServicesEnabledAsync: async () => true,
  async getCurrentPositionAsync() {
    require('./permissions').insist(/LOCATION/);
    return { coords: { latitude: 39.9, longitude: 116.4 } };
  },
}));
mockAndroidModule('@react-native-community/geolocation', () => ({
  default: {
    setRNConfiguration() {},
    getCurrentPosition: answer => answer({ coords: { latitude: 30.2, longitude: 120.1 } }),
  },
}));
mockAndroidModule('react-native-background-actions', () => ({
  default: { start: async task => void task() },
}));
mockAndroidModule('expo-intent-launcher', () => ({ ActivityAction: {}, startActivityAsync: done }));
mockModule('expo-notifications/build/setBadgeCountAsync', () => ({
  default: done,
  setBadgeCountAsync: done,
}));
mockModule('expo-keep-awake', () => ({
  useKeepAwake() {},
  activateKeepAwakeAsync: done,
  deactivateKeepAwake: done,
}));
mockModule('expo-brightness', () => ({
  getBrightnessAsync: async () => 0.5,
  setBrightnessAsync: done,
  restoreSystemBrightnessAsync: done,
}));
mockModule('react-native-volume-manager', () => require('./media'));
// In the background there is no window to show a file in, and the promise never settles: FileViewerTurbo.mm,
// `keyWindow`.
mockModule('react-native-file-viewer-turbo', () => ({
  open: jest.fn(() => (AppState.currentState === 'background' ? new Promise(() => {}) : done())),
}));

// Web pages.
mockModule('react-native-webview/lib/NativeRNCWebViewModule', () => ({ default: {} }));
mockModule('@preeternal/react-native-cookie-manager', () => ({
  default: { set: jest.fn(async () => true), clearAllStores: jest.fn(async () => {}) },
}));

// Images, video and audio.
mockModule('expo-video', () => ({
  ...require('./sound').expoVideo,
  VideoView: view('VideoView'),
  setVideoCacheSizeAsync: jest.fn(done),
}));
mockModule('expo-audio', () => require('./sound').expoAudio);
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
// No `RTCPeerConnection`: the tests have no second app to connect to.
mockModule('react-native-webrtc', () => ({
  MediaStream: Stream,
  mediaDevices: { getUserMedia: async () => new Stream() },
  RTCAudioSession: require('./sound').webRtc,
  RTCView: view('RTCView'),
}));
// No `DeviceMotion`, which the app must not use: on Android nothing stops it after a return to the app.
mockModule('expo-sensors', () => ({ Accelerometer: { addListener: subscription, setUpdateInterval() {} } }));
mockModule('expo-camera', () => ({ CameraView: require('./media').CameraView }));
mockModule('expo-video-thumbnails', () => ({
  getThumbnailAsync: async () => ({ uri: picture(), width: 360, height: 640 }),
}));
mockModule('react-native-compressor', () => ({
  getVideoMetaData: async () => ({ duration: 10 }),
  Video: {
    compress: require('./media').compressVideo,
    activateBackgroundTask: async () => '',
    deactivateBackgroundTask: async () => '',
  },
}));
mockModule('expo-media-library', () => ({
  getPermissionsAsync: granted,
  requestPermissionsAsync: granted,
  Asset: { create: require('./media').addToAlbum },
}));
mockModule('expo-image-picker', () => require('./media'));
mockModule('expo-document-picker', () => require('./media'));
mockModule('expo-image-manipulator', () => ({ SaveFormat: {}, ...require('./media') }));
