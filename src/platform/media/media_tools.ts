import { requireNativeModule } from 'expo';
import { ImageManipulator, type ImageRef, SaveFormat } from 'expo-image-manipulator';
import { getThumbnailAsync } from 'expo-video-thumbnails';
import { Platform } from 'react-native';
import { getVideoMetaData, Video } from 'react-native-compressor';

import { retryInForeground } from '../app/retry_in_foreground';
import { whileAwake } from '../device/keep_awake';
import { oneAtATime } from '../one_at_a_time';
import { files } from '../storage/files';
import type { MediaInfo, MediaTools, Size } from './media_tools_types';
import { shrunk } from './shrunk';

/** The longer side of a compressed video, in pixels. */
const VIDEO_SIZE = 1280;

/**
 * Takes the first frame of a video. If the picture starts a little later than the sound, iOS finds no frame at the time
 * 0 and rejects (VideoThumbnailsModule.swift), so this tries a later one.
 */
const takeFrame = (address: string, quality: number) =>
  getThumbnailAsync(address, { quality }).catch(() => getThumbnailAsync(address, { quality, time: 1000 }));

async function readVideo(path: string): Promise<MediaInfo> {
  const address = await files.addressOf(path);
  // The size comes from a thumbnail, because the video's metadata ignores its rotation. `takeFrame` also rejects files
  // without a video track, for which `getVideoMetaData` would never settle on iOS.
  const { width, height } = await takeFrame(address, 0);
  const { duration } = await getVideoMetaData(address);
  return { path, width, height, fileSize: (await files.size(path)) ?? 0, duration: duration * 1000 };
}

/** Scaling an image down may take hundreds of megabytes, so only one is processed at a time. */
const oneByOne = oneAtATime();

/** The app's own module for Android, in `modules/pictures`. Its `quality` ranges up to 100. */
const android = () =>
  requireNativeModule<{
    writeJpeg(picture: ImageRef, path: string, quality: number): Promise<void>;
    /** Resolves to false before Android 9, and for images that the system cannot read. */
    writeSmaller(
      path: string,
      target: string,
      quality: number,
      width: number,
      height: number,
    ): Promise<boolean>;
  }>('Pictures');

/** Transparent images get a white background: from iOS itself, and on Android from the app's own module. */
async function writeJpeg(picture: ImageRef, target: string, quality: number) {
  if (Platform.OS === 'android') return android().writeJpeg(picture, target, Math.round(100 * quality));
  const { uri } = await picture.saveAsync({ compress: quality, format: SaveFormat.JPEG });
  await files.take(uri, target);
}

/**
 * Scales an image down while it is decoded. expo-image-manipulator decodes it in full size, which takes up to 400 MB
 * for a large photo, and uploads it to the GPU, where long screenshots do not fit on many phones
 * (HardwareBitmapUploader.cpp).
 */
const writeSmaller = async (path: string, target: string, quality: number, { width, height }: Size) =>
  Platform.OS === 'android' &&
  (await android().writeSmaller(path, target, Math.round(100 * quality), width, height));

async function makeSmaller(...task: Parameters<MediaTools['compressPicture']>) {
  if (await writeSmaller(...task)) return;
  const [path, target, quality, least] = task;
  const picture = ImageManipulator.manipulate(await files.addressOf(path));
  const open: { release(): void }[] = [picture];
  try {
    const whole = await picture.renderAsync();
    open.push(whole);
    const small = await picture.resize(shrunk(whole, least)).renderAsync();
    open.push(small);
    await writeJpeg(small, target, quality);
  } finally {
    for (const it of open) it.release();
  }
}

export const mediaTools: MediaTools = {
  compressPicture: (...task) => oneByOne(() => makeSmaller(...task)),
  readVideo,
  async compressVideo(path) {
    const film = await files.addressOf(path);
    const address = await retryInForeground(() =>
      whileAwake(() => Video.compress(film, { maxSize: VIDEO_SIZE })),
    );
    // Moves the video out of the folder of react-native-compressor: iOS may empty that at any time, and on Android
    // nothing ever does.
    const target = `${files.temporary}/${Date.now()}_${address.split('/').pop()}`;
    await files.take(address, target);
    return readVideo(target);
  },
  async takeFirstFrame(path, target) {
    const { uri } = await takeFrame(await files.addressOf(path), 0.5);
    await files.take(uri, target);
  },
};
