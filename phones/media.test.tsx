import { Image } from 'expo-image';
import * as ImagePicker from 'expo-image-picker';
import * as MediaLibrary from 'expo-media-library';
import { Accelerometer } from 'expo-sensors';
import { setVideoCacheSizeAsync } from 'expo-video';
import { AppState, type AppStateStatus, PixelRatio, Platform, StyleSheet } from 'react-native';
import { Video } from 'react-native-compressor';
import { create, type ReactTestRenderer } from 'react-test-renderer';

import { CameraController, CameraPreview } from '@/platform/media/camera';
import type { Lens } from '@/platform/media/camera_types';
import { limitFilmCache } from '@/platform/media/film_cache';
import { gallery } from '@/platform/media/gallery';
import { pickDocuments, pickMedia, takePhoto } from '@/platform/media/media_picker';
import { mediaTools } from '@/platform/media/media_tools';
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

/** The weight of a phone that is held upright or on its side, with its camera looking up by so many degrees. */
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
])('a phone whose camera looks up by %i°, upright: %p', (degrees, isUpright) => {
  const listen = jest.spyOn(Accelerometer, 'addListener');
  const camera = new CameraController('back');
  void camera.initialize();
  const tell = listen.mock.lastCall![0];
  // Flat on a table, it has been held as it was before.
  for (const it of [pullOn(degrees, isUpright), pullOn(90, !isUpright)]) tell({ ...it, timestamp: 0 });
  expect(camera.isUpright).toBe(isUpright);
});

test('a film that is stopped as it begins ends all the same, on Android without a picture', async () => {
  const camera = new CameraController('back');
  let preview: ReactTestRenderer | undefined;
  const ready = camera.initialize();
  preview = create(<CameraPreview camera={camera} />);
  await ready;
  const path = `${files.temporary}/film.mp4`;
  await camera.startRecording();
  const ended = camera.stopRecording(path);
  if (Platform.OS === 'ios') await ended;
  else await expect(ended).rejects.toThrow('before any data');

  await camera.startRecording();
  await sleep(50);
  await camera.stopRecording(path);
  expect(await files.size(path)).toBeGreaterThan(0);
  preview.unmount();
});

/** How players turn the film at `path`: where a dot to the right and a dot below are shown, across and down. */
async function turnOf(path: string) {
  const film = Buffer.from(await files.read(path));
  const turn = film.indexOf('tkhd') + 44;
  return [0, 4, 12, 16].map(it => film.readInt32BE(turn + it) / 0x10000);
}

const TO_THE_LEFT = [0, -1, 1, 0];
const TO_THE_RIGHT = [0, 1, -1, 0];

test.each<[Lens, string, number, number[]]>([
  ['back', 'upright', 0, [1, 0, 0, 1]],
  ['back', 'on its left side', 1, TO_THE_LEFT],
  ['back', 'on its right side', -1, TO_THE_RIGHT],
  ['front', 'on its left side', 1, TO_THE_RIGHT],
])('a film of the %s camera shows the right way up when the phone is held %s', async (lens, _, x, turn) => {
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
  // Whoever looks at what she has filmed may hold the phone otherwise.
  hold(x ? 0 : 1);
  const path = `${files.temporary}/turned.mp4`;
  await camera.stopRecording(path);
  expect(camera.isUpright).toBe(!x);
  // An iPhone turns its films itself.
  expect(await turnOf(path)).toEqual(Platform.OS === 'ios' ? [1, 0, 0, 1] : turn);
  preview.unmount();
});

test('a video call has its camera back after a photo or another app, and not between the two lenses', async () => {
  const show = followAppState();
  show('active');
  const call = await rtc.capture('frontCamera');
  const switches: boolean[] = [];
  Object.defineProperty(call.track, 'enabled', { get: () => true, set: isOn => switches.push(isOn) });
  const preview = (lens: Lens) => <CameraPreview key={lens} camera={new CameraController(lens)} />;
  const page = create(preview('back'));
  page.update(preview('front'));
  await sleep(400);
  expect(switches).toEqual([]);
  // A look at the notifications of an iPhone.
  for (const state of ['inactive', 'active'] as const) show(state);
  expect(switches).toEqual([]);
  page.unmount();
  await until(() => switches.length, 'the camera of the call');
  expect(switches.splice(0)).toEqual([false, true]);
  for (const state of ['inactive', 'background'] as const) show(state);
  // Nobody sees her meanwhile.
  expect(switches.splice(0)).toEqual([false]);
  show('active');
  expect(switches.splice(0)).toEqual([true]);
  // The system's own camera lies above the app there, and is another app on Android.
  await takePhoto();
  if (Platform.OS === 'ios') await until(() => switches.length, 'the camera of the call, once more');
  call.stop();
});

test('films can be chosen that lie in iCloud alone', async () => {
  expect(await pickMedia('videos')).toHaveLength(1);
});

test('a film is made smaller whatever signs its name has', async () => {
  const [path] = await pickMedia('videos');
  expect((await mediaTools.compressVideo(path!)).fileSize).toBeGreaterThan(0);
});

test('documents are copied while the app goes on, and stay with the apps that lend them', async () => {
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

test('who closes a picker or the camera has chosen nothing', async () => {
  picker.isClosed = true;
  expect([await pickMedia('images'), await pickDocuments(), await takePhoto()]).toEqual([[], [], null]);
  picker.isClosed = false;
});

test('photos are sent as everybody can show them', async () => {
  const [path] = await pickMedia('images');
  expect(path).not.toMatch(/heic$/i);
});

test('a film is made smaller all the same when its user has looked at another app meanwhile', async () => {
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
  const film = await mediaTools.compressVideo(path!);
  // Neither system keeps or clears the folder of the package's own: Utils.kt and VideoMain.swift, NSTemporaryDirectory.
  expect(film.path).toMatch(RegExp(`^${files.temporary}/\\d{13}_[^/]+$`));
  compress.mockRejectedValueOnce(new Error('No film'));
  await expect(mediaTools.compressVideo(path!)).rejects.toThrow('No film');
  expect([compress.mock.calls.length, watchers.size]).toEqual([3, 0]);
});

test('played films take two hundred megabytes at most, which Android is told once', async () => {
  await limitFilmCache();
  await limitFilmCache();
  expect(jest.mocked(setVideoCacheSizeAsync).mock.calls).toEqual(
    Platform.OS === 'android' ? [[200 * 2 ** 20]] : [],
  );
});

test('what a full phone cannot take over from the album is no silent failure', async () => {
  const toast = jest.spyOn(ToastUtil, 'showNegativeToast').mockReturnValue();
  jest.spyOn(files, 'take').mockRejectedValueOnce(new Error('ENOSPC (No space left on device)'));
  expect(await SelectFilesUtil.sendImImgOfSelectImg()).toEqual([]);
  expect(toast.mock.calls).toEqual([['无法读取所选文件']]);
});

test.each([false, true])(
  'of the pictures that are sent together only one is held in memory, and none afterwards; old phone: %p',
  async isOld => {
    pictures.isOld = isOld;
    const [path] = await pickMedia('images');
    openPictures.most = 0;
    const sent = [1, 2, 3].map(it =>
      mediaTools.compressPicture(path!, `${files.temporary}/${it}.jpg`, 0.5, { width: 1920, height: 1080 }),
    );
    await Promise.all(sent);
    // The package holds the file, its picture and the smaller one.
    expect([openPictures.most, openPictures.size]).toEqual([Platform.OS === 'ios' || isOld ? 3 : 1, 0]);
    // Otherwise the lines of a plan would be black on black.
    expect(new Set(grounds)).toEqual(new Set(['white']));
    expect(await files.size(`${files.temporary}/3.jpg`)).toBeGreaterThan(0);
  },
);

const onAndroid = Platform.OS === 'android' ? test : test.skip;

test('whoever has let the app see her photos is not asked whether it may add one', async () => {
  const ask = jest.spyOn(MediaLibrary, 'requestPermissionsAsync').mockClear();
  expect((await gallery.save('file:///photo.jpg')).isSuccess).toBe(true);
  expect(ask).not.toHaveBeenCalled();
});

test.each(['%E5%AE%A2%E5%8E%85%2B%E9%A4%90%E5%8E%85%402x.jpg', 'untyped.png?x=1', 'living room[1].png'])(
  'a picture is saved whatever its name and its storage: %s',
  async name => expect(await gallery.save(`https://oss/plans/${name}`)).toMatchObject({ isSuccess: true }),
);

// AssetRepository.swift: the name tells an iPhone's photos what a file is.
test('a screenshot that was made smaller on its way is saved as what it is', async () => {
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
    // The camera has closed normally, so this file is only a copy from the album that was interrupted.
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
  // This picker stops at the limit by itself.
  [33, 8, 0],
])(
  'on API level %i, %i chosen photos: five are sent, and %i hints tell the limit',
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
  'whoever has refused the storage saves pictures from Android 11 on: %i',
  async version => {
    jest.spyOn(Platform, 'Version', 'get').mockReturnValue(version);
    for (const name of ['getPermissionsAsync', 'requestPermissionsAsync'] as const)
      jest.spyOn(MediaLibrary, name).mockResolvedValueOnce({ granted: false } as never);
    expect((await gallery.save('file:///photo.jpg')).isSuccess).toBe(version >= 30);
  },
);

onAndroid.each([24, 28, 29, 36])('a photo of 108 megapixels ends no app of Android %i', async version => {
  jest.spyOn(Platform, 'Version', 'get').mockReturnValue(version);
  const page = create(<ZoomPicture address="file:///large.jpg" />);
  await until(() => page.toJSON(), 'the picture');
  const { contentFit, allowDownscaling } = page.root.findByType(Image).props;
  /** CustomDownsampleStrategy.kt: what fits into its view is as large as that, and from Android 10 on nothing is too large. */
  const isMadeSmaller = allowDownscaling !== false && (contentFit === 'contain' || version >= 29);
  expect(isMadeSmaller).toBe(true);
  page.unmount();
});

onAndroid('a long screenshot keeps its letters, and is no longer than what a phone can draw', async () => {
  const original = 'https://oss/long.jpg';
  const page = create(<ZoomPicture address="https://oss/small.jpg" original={original} />);
  await until(() => page.toJSON(), 'the picture');
  const picture = () => page.root.findByType(Image).props;
  const layout = { width: 360, height: 800 };
  for (const it of page.root.findAll(it => it.props.onLayout)) it.props.onLayout({ nativeEvent: { layout } });
  picture().onLoad!({ source: { width: 192, height: 1920 } } as never);
  await until(() => picture().source === original, 'the original');
  /** HardwareBitmapUploader.cpp: many phones' graphics hold 8192 pixels, and nothing shows of what is longer. */
  const { width, height } = StyleSheet.flatten(picture().style) as { width: number; height: number };
  expect(picture().contentFit).toBe('contain');
  expect(PixelRatio.getPixelSizeForLayoutSize(height)).toBeLessThan(8192);
  expect(PixelRatio.getPixelSizeForLayoutSize(width)).toBeGreaterThan(640);
  page.unmount();
});

test('the volume is changed from where it stands', async () => {
  const panel = new VideoPanelModel({} as never);
  await until(() => true, 'the film');
  await panel.startLevelDrag(300, 375);
  expect(panel.held).toEqual({ kind: 'volume', value: 0.5 });
  panel.dispose();
});
