import { File, FileMode, Paths } from 'expo-file-system';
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

/**
 * Android tells a picture by the end of its name, and finds that in a plain name alone: not in "客厅+餐厅@2x.jpg"
 * (MimeTypeMap, getFileExtensionFromUrl). What a storage sends without saying what it is may end in ".bin".
 */
function makePlain(file: File, address: string) {
  let name = file.name.replace(/[^\w.() \u0080-\uFFFF-]/g, '_').replace(/\.bin$/, Paths.extname(address));
  if (isJpeg(file) && !/\.jpe?g$/i.test(name)) name = `${name.replace(/\.\w+$/, '')}.jpg`;
  if (name !== file.name) file.rename(name);
}

/** A screenshot is made smaller before it is sent, and keeps its ".png". An iPhone's photos go by the name. */
function isJpeg(file: File) {
  const handle = file.open(FileMode.ReadOnly);
  try {
    const [first, second] = handle.readBytes(2);
    return first === 0xff && second === 0xd8;
  } finally {
    handle.close();
  }
}

export const gallery: Gallery = {
  async save(address) {
    if (!(await mayAdd())) return { isSuccess: false, filePath: '' };
    if (address.startsWith('file:')) return { isSuccess: true, filePath: (await Asset.create(address)).id };
    // Unless somebody follows the progress, Android loads on the one thread that all of Expo's calls wait for.
    const onProgress = () => {};
    // Nor does it take an address with a blank or one of these in it.
    const href = new URL(address).href.replace(/[[\]|]/g, encodeURIComponent);
    const file = await File.downloadFileAsync(href, Paths.cache, { idempotent: true, onProgress });
    try {
      makePlain(file, address);
      const { id } = await Asset.create(file.uri);
      return { isSuccess: true, filePath: id };
    } finally {
      file.delete();
    }
  },
};
