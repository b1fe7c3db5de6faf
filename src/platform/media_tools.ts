import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';
import { getThumbnailAsync } from 'expo-video-thumbnails';
import { getVideoMetaData, Video } from 'react-native-compressor';

import { files } from './files';
import type { MediaTools } from './media_tools_types';

/** The longer side of a film that is sent. */
const VIDEO_SIZE = 1280;

async function readVideo(address: string) {
  const { width, height, size, duration } = await getVideoMetaData(address);
  return {
    path: decodeURIComponent(address.replace('file://', '')),
    width,
    height,
    fileSize: size,
    duration: duration * 1000,
  };
}

export const mediaTools: MediaTools = {
  async compressPicture(path, target, quality, fit) {
    const picture = ImageManipulator.manipulate(await files.addressOf(path));
    const small = await picture.resize(fit(await picture.renderAsync())).renderAsync();
    const { uri } = await small.saveAsync({ compress: quality, format: SaveFormat.JPEG });
    await files.take(uri, target);
  },
  readVideo: async path => readVideo(await files.addressOf(path)),
  compressVideo: async path =>
    readVideo(await Video.compress(await files.addressOf(path), { maxSize: VIDEO_SIZE })),
  async takeFirstFrame(path, target) {
    const { uri } = await getThumbnailAsync(await files.addressOf(path), { quality: 0.5 });
    await files.take(uri, target);
  },
};
