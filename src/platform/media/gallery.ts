import { File, Paths } from 'expo-file-system';
import { Asset, getPermissionsAsync, requestPermissionsAsync } from 'expo-media-library';
import { Platform } from 'react-native';

import type { Gallery } from './gallery_types';

/**
 * From Android 11 on every app may add photos: a question would be in the way, and a "no" would count for nothing. An
 * iPhone has a question of its own for adding, which whoever lets the app see her photos need not be asked too.
 */
const mayAdd = async () =>
  (Platform.OS === 'android' && Platform.Version >= 30) ||
  (await getPermissionsAsync()).granted ||
  (await requestPermissionsAsync(true)).granted;

export const gallery: Gallery = {
  async save(address) {
    if (!(await mayAdd())) return { isSuccess: false, filePath: '' };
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
