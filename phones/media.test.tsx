import { Image } from 'expo-image';
import * as ImagePicker from 'expo-image-picker';
import * as MediaLibrary from 'expo-media-library';
import { Accelerometer } from 'expo-sensors';
import { setVideoCacheSizeAsync } from 'expo-video';
import * as VideoThumbnails from 'expo-video-thumbnails';
import { AppState, type AppStateStatus, PixelRatio, Platform, StyleSheet } from 'react-native';
import { Video } from 'react-native-compressor';
import { create, type ReactTestRenderer } from 'react-test-renderer';

import { CameraController, CameraPreview } from '@/platform/media/camera';
import type { Lens } from '@/platform/media/camera_types';
import { gallery } from '@/platform/media/gallery';
import { pickDocuments, pickMedia, takePhoto } from '@/platform/media/media_picker';
import { mediaTools } from '@/platform/media/media_tools';
import { hearing } from '@/platform/media/sound/hearing';
import { limitVideoCache } from '@/platform/media/video_cache';
import { rtc } from '@/platform/rtc/rtc';
import { files } from '@/platform/storage/files';
import { saveLostPhotos } from '@/vesk/app/lost_photos';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { ZoomPicture } from '@/vesk_base/widgets/zoom/zoom_picture';
import { VideoPanelModel } from '@/vesk_im/pages/viewers/video_panel_model';
import { SelectFilesUtil } from '@/vesk_im/utils/files/select_files_util';

import { followAppState } from './app_state';
import { copyOf, lent } from './disk';
import { grounds, openPictures, picker, pictures } from './media';
import { until } from './until';

const sleep = (time: number) => new Promise(resolve => setTimeout(resolve, time));

/**
 * The accelerometer's values for a phone that is held upright or on its side, with the camera tilted upwards by
 * `degrees`.
 */
const pullOn = (degrees: number, isUpright: boolean) => {
  const along = -Math.cos((degrees * Math.PI) / 180);
  const across = -Math.sin((degrees * Math.PI) / 180);
  return isUpright ? { x: 0, y: along, z: across } : { x: along, y: 0, z: across };
};

test.each([
  [0, true],
  [40, true],
  [-40, true],
  [10, false],
])(
  'with the camera tilted upwards by %i°, detects whether the phone is held upright: %p',
  (degrees, isUpright) => {
    const listen = jest.spyOn(Accelerometer, 'addListener');
    const camera = new CameraController('back');
    void camera.initialize();
    const tell = listen.mock.lastCall![0];
    // The second value is that of a phone lying flat, which must not change the result.
    for (const it of [pullOn(degrees, isUpright), pullOn(90, !isUpright)]) tell({ ...it, timestamp: 0 });
    expect(camera.isUpright).toBe(isUpright);
  },
);

test('stops a recording that has just started, which Android rejects for lack of a frame', async () => {
  const camera = new CameraController('back');
  let preview: ReactTestRenderer | undefined;
  const ready = camera.initialize();
  preview = create(<CameraPreview camera={camera} />);
  await ready;
  const path = `${files.temporary}/video.mp4`;
  await camera.startRecording();
  const ended = camera.stopRecording(path);
  if (Platform.OS === 'ios') await ended;
  else await expect(ended).rejects.toThrow('before any data');

  await camera.startRecording();
  await sleep(50);
  await camera.stopRecording(path);
  expect(await files.size(path)).toBeGreaterThan(0);
  camera.dispose();
  preview.unmount();
});

test('silences the floating live window while it records a video', async () => {
  const isHeard: boolean[] = [];
  const closeWindow = hearing.play('window', it => isHeard.push(it));
  const camera = new CameraController('back');
  const ready = camera.initialize();
  const preview = create(<CameraPreview camera={camera} />);
  await ready;
  await camera.startRecording();
  expect([isHeard, hearing.mustVideosPause]).toEqual([[true, false], Platform.OS === 'ios']);
  camera.dispose();
  preview.unmount();
  expect([isHeard.at(-1), hearing.mustVideosPause]).toEqual([true, false]);
  closeWindow();
});

/** The rotation in the header of an MP4 file, as the matrix values a, b, c and d. */
async function turnOf(path: string) {
  const video = Buffer.from(await files.read(path));
  const turn = video.indexOf('tkhd') + 44;
  return [0, 4, 12, 16].map(it => video.readInt32BE(turn + it) / 0x10000);
}

const TO_THE_LEFT = [0, -1, 1, 0];
const TO_THE_RIGHT = [0, 1, -1, 0];

test.each<[Lens, string, number, number[]]>([
  ['back', 'upright', 0, [1, 0, 0, 1]],
  ['back', 'on its left side', 1, TO_THE_LEFT],
  ['back', 'on its right side', -1, TO_THE_RIGHT],
  ['front', 'on its left side', 1, TO_THE_RIGHT],
])('rotates a video of the %s camera when the phone is held %s', async (lens, _, x, turn) => {
  const listen = jest.spyOn(Accelerometer, 'addListener');
  const camera = new CameraController(lens);
  const ready = camera.initialize();
  const preview = create(<CameraPreview camera={camera} />);
  await ready;
  const hold = (across: number) =>
    listen.mock.lastCall![0]({ x: across, y: across ? 0 : 1, z: 0, timestamp: 0 });
  hold(x);
  await camera.startRecording();
  await sleep(50);
  // How the phone is held after the recording must not matter.
  hold(x ? 0 : 1);
  const path = `${files.temporary}/turned.mp4`;
  await camera.stopRecording(path);
  expect(camera.isUpright).toBe(!x);
  // iOS sets the rotation itself.
  expect(await turnOf(path)).toEqual(Platform.OS === 'ios' ? [1, 0, 0, 1] : turn);
  camera.dispose();
  preview.unmount();
});

test('restarts the camera of a video call after a photo or the background, but not when the preview changes its lens', async () => {
  const show = followAppState();
  show('active');
  const call = await rtc.capture('frontCamera');
  const preview = (lens: Lens) => <CameraPreview key={lens} camera={new CameraController(lens)} />;
  const page = create(preview('back'));
  // The preview mounts asynchronously. Until then, the closed preview of an earlier test can restart the call's camera.
  await sleep(400);
  const switches: boolean[] = [];
  Object.defineProperty(call.track, 'enabled', { get: () => true, set: isOn => switches.push(isOn) });
  page.update(preview('front'));
  await sleep(400);
  expect(switches).toEqual([]);
  // On iOS opening the notifications makes the app inactive, which must not restart the camera.
  for (const state of ['inactive', 'active'] as const) show(state);
  expect(switches).toEqual([]);
  page.unmount();
  await until(() => switches.length, 'the camera of the call');
  expect(switches.splice(0)).toEqual([false, true]);
  for (const state of ['inactive', 'background'] as const) show(state);
  // In the background the call sends no picture.
  expect(switches.splice(0)).toEqual([false]);
  show('active');
  expect(switches.splice(0)).toEqual([true]);
  // On iOS the system's camera is part of this app. On Android it is another app, so this app goes to the background.
  await takePhoto();
  if (Platform.OS === 'ios') await until(() => switches.length, 'the camera of the call, once more');
  call.stop();
});

test('picks a video that is only in iCloud', async () => {
  expect(await pickMedia('videos')).toHaveLength(1);
});

test('reads a video whose picture starts after its sound: iOS finds no frame at the time 0', async () => {
  jest.spyOn(VideoThumbnails, 'getThumbnailAsync').mockRejectedValueOnce(new Error('Cannot Open'));
  const [path] = await pickMedia('videos');
  expect((await mediaTools.readVideo(path!)).height).toBe(640);
});

test('compresses a video whose name has special characters', async () => {
  const [path] = await pickMedia('videos');
  expect((await mediaTools.compressVideo(path!)).fileSize).toBeGreaterThan(0);
});

test('copies picked documents without blocking the UI or deleting the originals', async () => {
  const addresses = ['content://drive/document/1', 'content://drive/document/2'];
  addresses.forEach((it, index) => lent.set(it, { text: 'a plan', isPipe: index === 1 }));
  const paths = await pickDocuments();
  for (const it of paths) {
    expect(it).toMatch(/plan\.pdf$/);
    expect(await files.size(it)).toBeGreaterThan(0);
  }
  expect([...lent.keys()]).toEqual(addresses);
  lent.clear();
});

test('returns nothing when the user closes a picker or the camera', async () => {
  picker.isClosed = true;
  expect([await pickMedia('images'), await pickDocuments(), await takePhoto()]).toEqual([[], [], null]);
  picker.isClosed = false;
});

test('does not return photos as HEIC, which other devices cannot show', async () => {
  const [path] = await pickMedia('images');
  expect(path).not.toMatch(/heic$/i);
});

test('retries a video compression that the background has interrupted', async () => {
  const [path] = await pickMedia('videos');
  const watchers = new Set<(state: AppStateStatus) => void>();
  jest.spyOn(AppState, 'addEventListener').mockImplementation((_, watcher) => {
    watchers.add(watcher);
    return { remove: () => watchers.delete(watcher) };
  });
  const turn = (state: AppStateStatus) => {
    AppState.currentState = state;
    for (const it of [...watchers]) it(state);
  };
  turn('active');
  const compress = jest.spyOn(Video, 'compress').mockImplementationOnce(async () => {
    turn('background');
    setTimeout(turn, 20, 'active');
    throw new Error('Operation Interrupted');
  });
  const video = await mediaTools.compressVideo(path!);
  // Not in the package's own output folder, which iOS may empty at any time and Android never does: Utils.kt, and
  // NSTemporaryDirectory in VideoMain.swift.
  expect(video.path).toMatch(RegExp(`^${files.temporary}/\\d{13}_[^/]+$`));
  compress.mockRejectedValueOnce(new Error('No video'));
  await expect(mediaTools.compressVideo(path!)).rejects.toThrow('No video');
  expect([compress.mock.calls.length, watchers.size]).toEqual([3, 0]);
});

test('limits the video cache to 200 MB on Android, and only once', async () => {
  await limitVideoCache();
  await limitVideoCache();
  expect(jest.mocked(setVideoCacheSizeAsync).mock.calls).toEqual(
    Platform.OS === 'android' ? [[200 * 2 ** 20]] : [],
  );
});

test('shows an error when a full disk prevents copying a picked photo', async () => {
  const toast = jest.spyOn(ToastUtil, 'showNegativeToast').mockReturnValue();
  jest.spyOn(files, 'take').mockRejectedValueOnce(new Error('ENOSPC (No space left on device)'));
  expect(await SelectFilesUtil.sendImImgOfSelectImg()).toEqual([]);
  expect(toast.mock.calls).toEqual([['无法读取所选文件']]);
});

test.each([false, true])(
  'compresses images one after the other and releases them; old Android version: %p',
  async isOld => {
    pictures.isOld = isOld;
    const [path] = await pickMedia('images');
    openPictures.most = 0;
    const sent = [1, 2, 3].map(it =>
      mediaTools.compressPicture(path!, `${files.temporary}/${it}.jpg`, 0.5, { width: 1920, height: 1080 }),
    );
    await Promise.all(sent);
    // expo-image-manipulator holds three objects for each image: the file, the decoded image and the smaller one.
    expect([openPictures.most, openPictures.size]).toEqual([Platform.OS === 'ios' || isOld ? 3 : 1, 0]);
    // On a black background the lines of a floor plan would be invisible.
    expect(new Set(grounds)).toEqual(new Set(['white']));
    expect(await files.size(`${files.temporary}/3.jpg`)).toBeGreaterThan(0);
  },
);

const onAndroid = Platform.OS === 'android' ? test : test.skip;

test('does not request permission to add photos from a user who has allowed access to all', async () => {
  const ask = jest.spyOn(MediaLibrary, 'requestPermissionsAsync').mockClear();
  expect((await gallery.save('file:///photo.jpg')).isSuccess).toBe(true);
  expect(ask).not.toHaveBeenCalled();
});

test.each(['%E5%AE%A2%E5%8E%85%2B%E9%A4%90%E5%8E%85%402x.jpg', 'untyped.png?x=1', 'living room[1].png'])(
  'saves the image %s despite its name or content type',
  async name => expect(await gallery.save(`https://oss/plans/${name}`)).toMatchObject({ isSuccess: true }),
);

// iOS takes the type of a photo from its extension: AssetRepository.swift.
test('saves a PNG that the server has converted to JPEG with the extension .jpg', async () => {
  const add = jest.spyOn(MediaLibrary.Asset, 'create');
  await gallery.save('https://oss/chat/screenshot.png');
  expect(add).toHaveBeenCalledWith(expect.stringMatching(/screenshot\.jpg$/));
  add.mockRestore();
});

onAndroid(
  'a photo that was taken while Android killed the app is in the album after the next start',
  async () => {
    const add = jest.spyOn(MediaLibrary.Asset, 'create').mockClear();
    const toast = jest.spyOn(ToastUtil, 'show').mockClear().mockReturnValue();
    await files.take(copyOf('public/icon.png'), `${files.temporary}/ImagePicker/1.jpeg`);
    // The camera has returned normally, so the file above is no lost photo, but an interrupted copy from the album.
    await takePhoto();
    await saveLostPhotos();
    expect(add).not.toHaveBeenCalled();

    jest.spyOn(ImagePicker, 'launchCameraAsync').mockReturnValueOnce(new Promise(() => {}));
    void takePhoto();
    for (let start = 0; start < 2; start++) await saveLostPhotos();
    expect(add.mock.calls).toEqual([[expect.stringMatching(/1\.jpeg$/)]]);
    expect(toast.mock.calls).toEqual([['刚才拍的照片已保存到相册']]);
  },
);

onAndroid.each([
  [32, 5, 0],
  [32, 8, 1],
  // From API level 33 on, the system's picker enforces the limit itself.
  [33, 8, 0],
])(
  'on API level %i, sends five of %i chosen photos and shows %i hints about the limit',
  async (version, count, hints) => {
    jest.spyOn(Platform, 'Version', 'get').mockReturnValue(version);
    const toast = jest.spyOn(ToastUtil, 'show').mockClear().mockReturnValue();
    jest.spyOn(ImagePicker, 'launchImageLibraryAsync').mockImplementationOnce(async options => {
      const photos = Array.from({ length: Math.min(count, options!.selectionLimit!) });
      return {
        canceled: false,
        assets: photos.map(() => ({ uri: copyOf('public/icon.png'), width: 1, height: 1 })),
      };
    });
    expect(await SelectFilesUtil.sendImImgOfSelectImg()).toHaveLength(5);
    expect(toast.mock.calls).toEqual(Array(hints).fill(['最多只能选择5张图片']));
  },
);

onAndroid.each([29, 30])(
  'saves images without the storage permission from Android 11 on: API level %i',
  async version => {
    jest.spyOn(Platform, 'Version', 'get').mockReturnValue(version);
    for (const name of ['getPermissionsAsync', 'requestPermissionsAsync'] as const)
      jest.spyOn(MediaLibrary, name).mockResolvedValueOnce({ granted: false } as never);
    expect((await gallery.save('file:///photo.jpg')).isSuccess).toBe(version >= 30);
  },
);

onAndroid.each([24, 28, 29, 36])(
  'downscales a photo of 108 megapixels, which would crash the app, at API level %i',
  async version => {
    jest.spyOn(Platform, 'Version', 'get').mockReturnValue(version);
    const page = create(<ZoomPicture address="file:///large.jpg" />);
    await until(() => page.toJSON(), 'the picture');
    const { contentFit, allowDownscaling } = page.root.findByType(Image).props;
    /**
     * Whether Android scales the image down (CustomDownsampleStrategy.kt): "contain" does so to the size of the view.
     * From Android 10 on, any image is scaled to what the device can draw.
     */
    const isMadeSmaller = allowDownscaling !== false && (contentFit === 'contain' || version >= 29);
    expect(isMadeSmaller).toBe(true);
    page.unmount();
  },
);

onAndroid('shows a long screenshot legibly, within the size that a GPU can draw', async () => {
  const original = 'https://oss/long.jpg';
  const page = create(<ZoomPicture address="https://oss/small.jpg" original={original} />);
  await until(() => page.toJSON(), 'the picture');
  const picture = () => page.root.findByType(Image).props;
  const layout = { width: 360, height: 800 };
  for (const it of page.root.findAll(it => it.props.onLayout)) it.props.onLayout({ nativeEvent: { layout } });
  picture().onLoad!({ source: { width: 192, height: 1920 } } as never);
  await until(() => picture().source === original, 'the original');
  /** Many GPUs draw no texture above 8192 pixels, and show nothing instead: HardwareBitmapUploader.cpp. */
  const { width, height } = StyleSheet.flatten(picture().style) as { width: number; height: number };
  expect(picture().contentFit).toBe('contain');
  expect(PixelRatio.getPixelSizeForLayoutSize(height)).toBeLessThan(8192);
  expect(PixelRatio.getPixelSizeForLayoutSize(width)).toBeGreaterThan(640);
  page.unmount();
});

test('starts a volume gesture at the current volume', async () => {
  const panel = new VideoPanelModel({} as never);
  await until(() => true, 'the video');
  await panel.startLevelDrag(300, 375);
  expect(panel.held).toEqual({ kind: 'volume', value: 0.5 });
  panel.dispose();
});
