import { Platform } from 'react-native';

import { VideoPlayerController } from './video_player';

const isBrowser = Platform.OS === 'web';

/** Size of the video's thumbnail, which has the right orientation. */
const mockPicture = { width: 64, height: 36 };

jest.mock('expo-video', () => ({
  createVideoPlayer: () => {
    const listeners: Record<string, (payload: object) => void> = {};
    return {
      addListener: (event: string, listener: (payload: object) => void) => (listeners[event] = listener),
      emit: (event: string, payload: object) => listeners[event]!(payload),
      replaceAsync: async () => {},
      pause: () => {},
      release: () => {},
      isLive: false,
      currentTime: 0,
    };
  },
}));

jest.mock('./sound/headphones', () => ({ headphones: { onGone: () => () => {} } }));

// Android takes thumbnails with this package; expo-video's own would block Expo's other calls.
jest.mock('expo-video-thumbnails', () => ({ getThumbnailAsync: async () => mockPicture }));

/** The mocked native player inside our controller. */
interface NativePlayer {
  emit(event: string, payload: object): void;
  currentTime: number;
}
const nativeOf = (player: VideoPlayerController) => (player as unknown as { native: NativePlayer }).native;
const element = (player: VideoPlayerController) =>
  (player as unknown as { element: HTMLVideoElement }).element;

function finishLoading(player: VideoPlayerController) {
  if (isBrowser) {
    const known = { readyState: 1, duration: 10, videoWidth: 640, videoHeight: 360, error: null };
    for (const [name, value] of Object.entries(known))
      Object.defineProperty(element(player), name, { value, configurable: true });
    element(player).dispatchEvent(new Event('loadedmetadata'));
  } else {
    const size = { width: 640, height: 360 };
    nativeOf(player).emit('sourceLoad', { videoSource: {}, duration: 10, availableVideoTracks: [{ size }] });
  }
}

function fail(player: VideoPlayerController) {
  if (isBrowser) {
    Object.defineProperty(element(player), 'error', { value: { message: '404' }, configurable: true });
    element(player).dispatchEvent(new Event('error'));
  } else {
    nativeOf(player).emit('statusChange', { status: 'error', error: { message: '404' } });
    // iOS fires `sourceLoad` even after an error: VideoPlayerObserver.swift, onItemStatusChanged.
    nativeOf(player).emit('sourceLoad', { videoSource: {}, duration: NaN, availableVideoTracks: [] });
  }
}

test('initialize() rejects when the video fails to load, and loads it when called again', async () => {
  jest.spyOn(console, 'error').mockImplementation(); // jsdom has no players
  const player = new VideoPlayerController('http://localhost/a.mp4', 'window');
  const first = player.initialize();
  fail(player);
  await expect(first).rejects.toThrow('404');
  expect(player.value.duration).toBeNull();

  const second = player.initialize();
  expect(player.value.errorDescription).toBeNull();
  finishLoading(player);
  await second;
  await player.initialize();
  expect(player.value).toMatchObject({ duration: 10_000, size: { width: 640, height: 360 }, position: 0 });
});

test('continues from the last position after errors', async () => {
  jest.spyOn(console, 'error').mockImplementation();
  const player = new VideoPlayerController('http://localhost/a.mp4', 'window');
  const system = isBrowser ? element(player) : nativeOf(player);
  void player.initialize();
  finishLoading(player);
  system.currentTime = 4;
  if (isBrowser) element(player).dispatchEvent(new Event('timeupdate'));
  else nativeOf(player).emit('timeUpdate', { currentTime: 4, bufferedPosition: 5 });
  fail(player);
  player.initialize().catch(() => {});
  // The first retry fails too.
  fail(player);
  const found = player.initialize();
  system.currentTime = 0;
  finishLoading(player);
  await found;
  expect(system.currentTime).toBe(4);
});

test('restores an unloaded video at its last position', async () => {
  jest.spyOn(console, 'error').mockImplementation();
  const player = new VideoPlayerController('http://localhost/a.mp4', 'window');
  void player.initialize();
  finishLoading(player);
  await player.seekTo(4000);
  if (isBrowser) element(player).dispatchEvent(new Event('timeupdate'));
  player.unload();
  expect(player.value.duration).toBeNull();
  if (isBrowser) expect(element(player).hasAttribute('src')).toBe(false);
  player.restore();
  finishLoading(player);
  expect(player.value.duration).toBe(10_000);
  expect((isBrowser ? element(player) : nativeOf(player)).currentTime).toBe(4);
});

test('seekTo() clamps positions outside the video', async () => {
  jest.spyOn(console, 'error').mockImplementation();
  const player = new VideoPlayerController('http://localhost/a.mp4', 'window');
  const done = player.initialize();
  finishLoading(player);
  await done;
  const playsAt = () => (isBrowser ? element(player) : nativeOf(player)).currentTime;
  await player.seekTo(12_000);
  expect(playsAt()).toBe(10);
  await player.seekTo(-1);
  expect(playsAt()).toBe(0);
});

// expo-video ignores a video's rotation (Tracks.swift, VideoSize.kt); browsers apply it.
(isBrowser ? test.skip : test)(
  'reports a portrait size for a video that a phone has recorded upright',
  async () => {
    Object.assign(mockPicture, { width: 36, height: 64 });
    const player = new VideoPlayerController('http://localhost/a.mp4', 'window');
    const done = player.initialize();
    finishLoading(player);
    await done;
    await new Promise(resolve => setTimeout(resolve));
    expect(player.value.size).toEqual({ width: 360, height: 640 });
  },
);
