import { File, Paths } from 'expo-file-system';
import { Asset, requestPermissionsAsync } from 'expo-media-library';

import type { Gallery } from './gallery_types';

export const gallery: Gallery = {
  async save(address) {
    const { granted } = await requestPermissionsAsync(true);
    if (!granted) return { isSuccess: false, filePath: '' };
    if (address.startsWith('file:')) return { isSuccess: true, filePath: (await Asset.create(address)).id };
    // Unless somebody follows the progress, Android loads on the one thread that all of Expo's calls wait for.
    const onProgress = () => {};
    const file = await File.downloadFileAsync(address, Paths.cache, { idempotent: true, onProgress });
    try {
      const { id } = await Asset.create(file.uri);
      return { isSuccess: true, filePath: id };
    } finally {
      file.delete();
    }
  },
};
