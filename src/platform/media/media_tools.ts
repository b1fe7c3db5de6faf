import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';
import { getThumbnailAsync } from 'expo-video-thumbnails';
import { getVideoMetaData, Video } from 'react-native-compressor';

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

export const mediaTools: MediaTools = {
  async compressPicture(path, target, quality, fit) {
    const picture = ImageManipulator.manipulate(await files.addressOf(path));
    const small = await picture.resize(fit(await picture.renderAsync())).renderAsync();
    const { uri } = await small.saveAsync({ compress: quality, format: SaveFormat.JPEG });
    await files.take(uri, target);
  },
  readVideo,
  async compressVideo(path) {
    const address = await Video.compress(await files.addressOf(path), { maxSize: VIDEO_SIZE });
    return readVideo(decodeURIComponent(address.replace('file://', '')));
  },
  async takeFirstFrame(path, target) {
    const { uri } = await getThumbnailAsync(await files.addressOf(path), { quality: 0.5 });
    await files.take(uri, target);
  },
};
