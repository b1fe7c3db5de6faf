import { requireNativeModule } from 'expo';
import { ImageManipulator, type ImageRef, SaveFormat } from 'expo-image-manipulator';
import { getThumbnailAsync } from 'expo-video-thumbnails';
import { Platform } from 'react-native';
import { getVideoMetaData, Video } from 'react-native-compressor';

import { againInFront } from '../app/again_in_front';
import { whileAwake } from '../device/keep_awake';
import { files } from '../storage/files';
import { takingTurns } from '../taking_turns';
import type { MediaInfo, MediaTools, Size } from './media_tools_types';
import { shrunk } from './shrunk';

/** The longer side of a film that is sent. */
const VIDEO_SIZE = 1280;

async function readVideo(path: string): Promise<MediaInfo> {
  const address = await files.addressOf(path);
  // The film names its sides as the camera lay, not as it is seen. Without any picture in it this fails, while on
  // iOS the next call would never end.
  const { width, height } = await getThumbnailAsync(address, { quality: 0 });
  const { duration } = await getVideoMetaData(address);
  return { path, width, height, fileSize: (await files.size(path)) ?? 0, duration: duration * 1000 };
}

/** Making a picture smaller may take hundreds of megabytes, so one waits for the other. */
const inTurn = takingTurns();

/** The app's own module for Android, in `modules/pictures`. Its qualities go up to 100. */
const android = () =>
  requireNativeModule<{
    writeJpeg(picture: ImageRef, path: string, quality: number): Promise<void>;
    /** False before Android 9, and for what the system cannot read. */
    writeSmaller(
      path: string,
      target: string,
      quality: number,
      width: number,
      height: number,
    ): Promise<boolean>;
  }>('Pictures');

/** An iPhone puts a picture that can be seen through on white, and so does the app's own module. */
async function writeJpeg(picture: ImageRef, target: string, quality: number) {
  if (Platform.OS === 'android') return android().writeJpeg(picture, target, Math.round(100 * quality));
  const { uri } = await picture.saveAsync({ compress: quality, format: SaveFormat.JPEG });
  await files.take(uri, target);
}

/**
 * Makes a picture smaller while it is read. The package reads it as a whole, which takes up to 400 MB for a large photo, and puts
 * it into the memory of the phone's graphics. On many phones that has no room for a long screenshot (HardwareBitmapUploader.cpp).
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
  compressPicture: (...task) => inTurn(() => makeSmaller(...task)),
  readVideo,
  async compressVideo(path) {
    const film = await files.addressOf(path);
    const address = await againInFront(() => whileAwake(() => Video.compress(film, { maxSize: VIDEO_SIZE })));
    // An iPhone empties the tools' own folder at any time, and nobody else ever does.
    const target = `${files.temporary}/${Date.now()}_${address.split('/').pop()}`;
    await files.take(address, target);
    return readVideo(target);
  },
  async takeFirstFrame(path, target) {
    const { uri } = await getThumbnailAsync(await files.addressOf(path), { quality: 0.5 });
    await files.take(uri, target);
  },
};
