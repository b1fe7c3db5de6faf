import { requireNativeModule } from 'expo';
import { ImageManipulator, type ImageRef, SaveFormat } from 'expo-image-manipulator';
import { getThumbnailAsync } from 'expo-video-thumbnails';
import { Platform } from 'react-native';
import { getVideoMetaData, Video } from 'react-native-compressor';

import { againInFront } from '../app/again_in_front';
import { whileAwake } from '../device/keep_awake';
import { files } from '../storage/files';
import type { MediaInfo, MediaTools } from './media_tools_types';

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

/** The last picture that is being made smaller. Each may need hundreds of megabytes, so one waits for the other. */
let lastPicture: Promise<unknown> = Promise.resolve();

/** An iPhone puts a picture that can be seen through on white. On Android the app's own module does, in `modules/pictures`. */
async function writeJpeg(picture: ImageRef, target: string, quality: number) {
  if (Platform.OS === 'android') {
    const native = requireNativeModule<{
      writeJpeg(picture: ImageRef, path: string, quality: number): Promise<void>;
    }>('Pictures');
    return native.writeJpeg(picture, target, Math.round(100 * quality));
  }
  const { uri } = await picture.saveAsync({ compress: quality, format: SaveFormat.JPEG });
  await files.take(uri, target);
}

async function makeSmaller(...[path, target, quality, fit]: Parameters<MediaTools['compressPicture']>) {
  const picture = ImageManipulator.manipulate(await files.addressOf(path));
  const open: { release(): void }[] = [picture];
  try {
    const whole = await picture.renderAsync();
    open.push(whole);
    const small = await picture.resize(fit(whole)).renderAsync();
    open.push(small);
    await writeJpeg(small, target, quality);
  } finally {
    for (const it of open) it.release();
  }
}

export const mediaTools: MediaTools = {
  compressPicture(...task) {
    const done = lastPicture.then(() => makeSmaller(...task));
    lastPicture = done.catch(() => {});
    return done;
  },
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
