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
  /** The user has chosen more than `limit`; the rest is left out. */
  onExcess?: () => void;
}

/**
 * Before Android 13, a phone without Google's services has no photo picker. The file picker that opens instead knows no
 * limit, and expo-image-picker drops the excess silently (ImageLibraryContract.kt): one more than allowed reveals it.
 */
const mayExceed = () => Platform.OS === 'android' && Platform.Version < 33;

/** Lets the user choose from the photos and films on the device; answers their paths and their sizes in pixels. */
export async function pickMediaFiles(type: MediaType, { limit = 1, onExcess }: Choice = {}) {
  const { assets } = await launchImageLibraryAsync({
    mediaTypes: [type],
    allowsMultipleSelection: limit > 1,
    selectionLimit: limit > 1 && mayExceed() ? limit + 1 : limit,
    // On iPhones a film may lie in iCloud alone.
    shouldDownloadFromNetwork: true,
    // They keep photos as HEIC, which no browser and no older Android shows. Films would take long.
    preferredAssetRepresentationMode: type === 'images' ? Representation.Compatible : Representation.Current,
  });
  const chosen = assets ?? [];
  if (chosen.length > limit) onExcess?.();
  // Android's tool for films reads a path as an address, in which these mean something else (VideoCompressorClass.kt).
  const paths = await keep(chosen.map(it => ({ ...it, fileName: it.fileName?.replace(/[#?%]/g, '_') })));
  return chosen.slice(0, limit).map(({ width, height }, index) => ({ path: paths[index]!, width, height }));
}

/** The same, with the paths alone. */
export const pickMedia = async (type: MediaType, choice?: Choice) =>
  (await pickMediaFiles(type, choice)).map(it => it.path);

/** Lets the user choose files of these media types, or of any; answers their paths. */
export async function pickDocuments(type?: string[]): Promise<string[]> {
  const { assets } = await getDocumentAsync({
    type,
    multiple: true,
    base64: false,
    // Android's would be copied by the thread that draws, however long a cloud takes to send them.
    copyToCacheDirectory: Platform.OS !== 'android',
  });
  return keep(assets?.map(({ uri, name }) => ({ uri, fileName: name })) ?? []);
}

/** Stored while the camera is open: if it is still there at the next start, the system has killed the app meanwhile. */
const IS_SHOOTING = 'isShooting';

/** Lets the user take one picture with the system's camera; answers its path, or null. `quality` goes from 0 to 1. */
export async function takePhoto({ quality = 1 } = {}): Promise<string | null> {
  // Android's is another app; a video call takes its own camera back when the user returns from there.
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
 * The photos that the camera took after Android had killed the app, once. `getPendingResultAsync` never returns them: Expo
 * stores the request only when the activity is destroyed, which a killed process skips (ActivityResultsManager.kt).
 */
export async function takeLostPhotos(): Promise<string[]> {
  const store = keyValue.openCache();
  if (Platform.OS !== 'android' || !store.get(IS_SHOOTING)) return [];
  store.remove(IS_SHOOTING);
  const photos: { uri: string }[] = [];
  for (const path of await files.list(`${files.temporary}/ImagePicker`))
    // Empty until the camera writes to it.
    if (await files.size(path)) photos.push({ uri: await files.addressOf(path) });
  return keep(photos);
}

async function keep(assets: readonly { uri: string; fileName?: string | null }[]): Promise<string[]> {
  const paths: string[] = [];
  for (const { uri, fileName } of assets) {
    // In a folder of its own it can keep its name. On Android that comes from the app which has the file.
    const name = (fileName || uri).split('/').pop();
    const path = `${files.temporary}/picked/${Date.now()}${paths.length}/${name}`;
    await files.take(uri, path);
    paths.push(path);
  }
  return paths;
}
