import { getDocumentAsync } from 'expo-document-picker';
import {
  launchCameraAsync,
  launchImageLibraryAsync,
  type MediaType,
  UIImagePickerPreferredAssetRepresentationMode as Representation,
} from 'expo-image-picker';
import { Platform } from 'react-native';

import { files } from '../storage/files';
import { keyValue } from '../storage/key_value';
import { takeCamera } from './camera_turns';

interface Choice {
  limit?: number;
  /** Called when the user has chosen more than `limit` files. The rest is left out. */
  onExcess?: () => void;
}

/**
 * True if the user may be able to choose more files than the limit. Before Android 13, phones without Google's services
 * open a file picker that ignores it, and expo-image-picker silently drops the excess (ImageLibraryContract.kt). Asking
 * for one file more than the limit reveals that.
 */
const mayExceed = () => Platform.OS === 'android' && Platform.Version < 33;

/** Lets the user choose photos or videos on the device. Returns their paths and their sizes in pixels. */
export async function pickMediaFiles(type: MediaType, { limit = 1, onExcess }: Choice = {}) {
  const { assets } = await launchImageLibraryAsync({
    mediaTypes: [type],
    allowsMultipleSelection: limit > 1,
    // Keeps the order in which the user has chosen, such as that of a contract's pages.
    orderedSelection: limit > 1,
    selectionLimit: limit > 1 && mayExceed() ? limit + 1 : limit,
    // On iOS a video may be in iCloud only.
    shouldDownloadFromNetwork: true,
    // iOS stores photos as HEIC, which browsers and older Android versions cannot show. Videos keep their format, since
    // a conversion would take long.
    preferredAssetRepresentationMode: type === 'images' ? Representation.Compatible : Representation.Current,
  });
  const chosen = assets ?? [];
  if (chosen.length > limit) onExcess?.();
  // On Android react-native-compressor parses the path as a URL, in which these characters have a meaning
  // (VideoCompressorClass.kt).
  const paths = await keep(chosen.map(it => ({ ...it, fileName: it.fileName?.replace(/[#?%]/g, '_') })));
  return chosen.slice(0, limit).map(({ width, height }, index) => ({ path: paths[index]!, width, height }));
}

/** Like `pickMediaFiles`, but returns only the paths. */
export const pickMedia = async (type: MediaType, choice?: Choice) =>
  (await pickMediaFiles(type, choice)).map(it => it.path);

/** Lets the user choose files of these media types, or of any type. Returns their paths. */
export async function pickDocuments(type?: string[]): Promise<string[]> {
  const { assets } = await getDocumentAsync({
    type,
    multiple: true,
    base64: false,
    // On Android expo-document-picker copies files on the UI thread. With a file from a cloud storage, that would
    // freeze the app during the download.
    copyToCacheDirectory: Platform.OS !== 'android',
  });
  return keep(assets?.map(({ uri, name }) => ({ uri, fileName: name })) ?? []);
}

/** Stored while the camera is open. If it is still set at the next start, the system has killed the app meanwhile. */
const IS_SHOOTING = 'isShooting';

/**
 * Lets the user take a photo with the system's camera. Returns its path, or null without a photo. `quality` ranges from
 * 0 to 1.
 */
export async function takePhoto({ quality = 1 } = {}): Promise<string | null> {
  // Lets a video call restart its camera afterwards. Not needed on Android, where the system's camera is another app:
  // the call restarts its camera anyway when the user returns.
  const giveBack = Platform.OS === 'ios' ? takeCamera() : null;
  const store = keyValue.openCache();
  store.set(IS_SHOOTING, true);
  try {
    const { assets } = await launchCameraAsync({ mediaTypes: ['images'], quality });
    return (await keep(assets ?? []))[0] ?? null;
  } finally {
    giveBack?.();
    store.remove(IS_SHOOTING);
  }
}

/**
 * Returns the photos that the camera took after Android had killed the app, but only once. `getPendingResultAsync`
 * never returns them: Expo stores the request only when the activity is destroyed, which does not happen in a killed
 * process (ActivityResultsManager.kt).
 */
export async function takeLostPhotos(): Promise<string[]> {
  const store = keyValue.openCache();
  if (Platform.OS !== 'android' || !store.get(IS_SHOOTING)) return [];
  store.remove(IS_SHOOTING);
  const photos: { uri: string }[] = [];
  for (const path of await files.list(`${files.temporary}/ImagePicker`))
    // Skips the empty file that Expo creates before it opens the camera: the user has taken no photo then.
    if (await files.size(path)) photos.push({ uri: await files.addressOf(path) });
  return keep(photos);
}

async function keep(assets: readonly { uri: string; fileName?: string | null }[]): Promise<string[]> {
  const paths: string[] = [];
  for (const { uri, fileName } of assets) {
    // Each file keeps its name, in a folder of its own. On Android another app supplies the name. Only its part after
    // the last "/" is used, so that it cannot lead out of the folder.
    const name = (fileName || uri).split('/').pop();
    const path = `${files.temporary}/picked/${Date.now()}${paths.length}/${name}`;
    await files.take(uri, path);
    paths.push(path);
  }
  return paths;
}
