import { File, FileMode, Paths } from 'expo-file-system';
import { Asset, getPermissionsAsync, requestPermissionsAsync } from 'expo-media-library';
import { Platform } from 'react-native';

import type { Gallery } from './gallery_types';

/**
 * Whether the app may add photos. Android requires no permission for that since version 11. iOS has a separate
 * permission; it is not requested if the user has already allowed access to all photos.
 */
const mayAdd = async () =>
  (Platform.OS === 'android' && Platform.Version >= 30) ||
  (await getPermissionsAsync()).granted ||
  (await requestPermissionsAsync(true)).granted;

/**
 * Gives a downloaded image a name by which the system recognises it. Android finds no extension in a name with special
 * characters, such as "客厅+餐厅@2x.jpg" (MimeTypeMap.getFileExtensionFromUrl). If the server sends no content type, the
 * name may end in ".bin".
 */
function fixName(file: File, address: string) {
  let name = file.name.replace(/[^\w.() \u0080-\uFFFF-]/g, '_').replace(/\.bin$/, Paths.extname(address));
  if (isJpeg(file) && !/\.jpe?g$/i.test(name)) name = `${name.replace(/\.\w+$/, '')}.jpg`;
  if (name !== file.name) file.rename(name);
}

/**
 * Whether the content is a JPEG. A compressed screenshot is one, but is still called ".png", and iOS goes by the name.
 */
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
    // Without a progress callback, Android would block the thread that all of Expo's async functions share.
    const onProgress = () => {};
    // Android rejects URLs with spaces, which `URL` encodes, and with [, ] or |, which it does not encode.
    const href = new URL(address).href.replace(/[[\]|]/g, encodeURIComponent);
    const file = await File.downloadFileAsync(href, Paths.cache, { idempotent: true, onProgress });
    try {
      fixName(file, address);
      const { id } = await Asset.create(file.uri);
      return { isSuccess: true, filePath: id };
    } finally {
      file.delete();
    }
  },
};
