import { Platform } from 'react-native';

import { VideoPlayerController } from './video_player';

const isBrowser = Platform.OS === 'web';

/** The first picture of the film, as it is seen. */
const mockPicture = { width: 64, height: 36 };

jest.mock('expo-video', () => ({
  createVideoPlayer: () => {
    const listeners: Record<string, (payload: object) => void> = {};
    return {
      addListener: (event: string, listener: (payload: object) => void) => (listeners[event] = listener),
      emit: (event: string, payload: object) => listeners[event]!(payload),
      replaceAsync: async () => {},
      release: () => {},
      isLive: false,
      currentTime: 0,
    };
  },
}));

jest.mock('./sound/headphones', () => ({ headphones: { onGone: () => () => {} } }));

// Android's player would keep all other calls waiting for it.
jest.mock('expo-video-thumbnails', () => ({ getThumbnailAsync: async () => mockPicture }));

/** What the system's own player does below ours. */
interface Below {
  emit(event: string, payload: object): void;
  currentTime: number;
}
const below = (player: VideoPlayerController) => (player as unknown as { native: Below }).native;
const element = (player: VideoPlayerController) =>
  (player as unknown as { element: HTMLVideoElement }).element;

function find(player: VideoPlayerController) {
  if (isBrowser) {
    const known = { readyState: 1, duration: 10, videoWidth: 640, videoHeight: 360, error: null };
    for (const [name, value] of Object.entries(known))
      Object.defineProperty(element(player), name, { value, configurable: true });
    element(player).dispatchEvent(new Event('loadedmetadata'));
  } else {
    const size = { width: 640, height: 360 };
    below(player).emit('sourceLoad', { videoSource: {}, duration: 10, availableVideoTracks: [{ size }] });
  }
}

function fail(player: VideoPlayerController) {
  if (isBrowser) {
    Object.defineProperty(element(player), 'error', { value: { message: '404' }, configurable: true });
    element(player).dispatchEvent(new Event('error'));
  } else {
    below(player).emit('statusChange', { status: 'error', error: { message: '404' } });
    // An iPhone's player goes on: VideoPlayerObserver.swift, onItemStatusChanged.
    below(player).emit('sourceLoad', { videoSource: {}, duration: NaN, availableVideoTracks: [] });
  }
}

test('a video is known once it has been found, and after a failure it is looked for again', async () => {
  jest.spyOn(console, 'error').mockImplementation(); // jsdom has no players
  const player = new VideoPlayerController('http://localhost/a.mp4', 'window');
  const first = player.initialize();
  fail(player);
  await expect(first).rejects.toThrow('404');
  expect(player.value.duration).toBeNull();

  const second = player.initialize();
  expect(player.value.errorDescription).toBeNull();
  find(player);
  await second;
  await player.initialize();
  expect(player.value).toMatchObject({ duration: 10_000, size: { width: 640, height: 360 }, position: 0 });
});

test('a film that breaks off goes on from there when it is asked for again', async () => {
  jest.spyOn(console, 'error').mockImplementation();
  const player = new VideoPlayerController('http://localhost/a.mp4', 'window');
  const system = isBrowser ? element(player) : below(player);
  void player.initialize();
  find(player);
  system.currentTime = 4;
  if (isBrowser) element(player).dispatchEvent(new Event('timeupdate'));
  else below(player).emit('timeUpdate', { currentTime: 4, bufferedPosition: 5 });
  fail(player);
  player.initialize().catch(() => {});
  // There is still no network.
  fail(player);
  const found = player.initialize();
  system.currentTime = 0;
  find(player);
  await found;
  expect(system.currentTime).toBe(4);
});

test('a film that was let go for a while stands where it stood', async () => {
  jest.spyOn(console, 'error').mockImplementation();
  const player = new VideoPlayerController('http://localhost/a.mp4', 'window');
  void player.initialize();
  find(player);
  await player.seekTo(4000);
  if (isBrowser) element(player).dispatchEvent(new Event('timeupdate'));
  player.letGo();
  expect(player.value.duration).toBeNull();
  if (isBrowser) expect(element(player).hasAttribute('src')).toBe(false);
  player.takeUp();
  find(player);
  expect(player.value.duration).toBe(10_000);
  expect((isBrowser ? element(player) : below(player)).currentTime).toBe(4);
});

test('nobody seeks beyond the ends', async () => {
  jest.spyOn(console, 'error').mockImplementation();
  const player = new VideoPlayerController('http://localhost/a.mp4', 'window');
  const done = player.initialize();
  find(player);
  await done;
  const playsAt = () => (isBrowser ? element(player) : below(player)).currentTime;
  await player.seekTo(12_000);
  expect(playsAt()).toBe(10);
  await player.seekTo(-1);
  expect(playsAt()).toBe(0);
});

// The system's players name the sides as the camera lay (Tracks.swift, VideoSize.kt); browsers as they are seen.
(isBrowser ? test.skip : test)('a film that a phone has taken upright is higher than wide', async () => {
  Object.assign(mockPicture, { width: 36, height: 64 });
  const player = new VideoPlayerController('http://localhost/a.mp4', 'window');
  const done = player.initialize();
  find(player);
  await done;
  await new Promise(resolve => setTimeout(resolve));
  expect(player.value.size).toEqual({ width: 360, height: 640 });
});
