import { getDocumentAsync } from 'expo-document-picker';
import {
  launchCameraAsync,
  launchImageLibraryAsync,
  type MediaType,
  UIImagePickerPreferredAssetRepresentationMode as Representation,
} from 'expo-image-picker';
import { Platform } from 'react-native';

import { files } from '../storage/files';
import { takeCamera } from './camera_turns';

/** Lets the user choose from the photos and films on the device; answers their paths and their sizes in pixels. */
export async function pickMediaFiles(type: MediaType, { limit = 1 } = {}) {
  const { assets } = await launchImageLibraryAsync({
    mediaTypes: [type],
    allowsMultipleSelection: limit > 1,
    selectionLimit: limit,
    // On iPhones a film may lie in iCloud alone.
    shouldDownloadFromNetwork: true,
    // They keep photos as HEIC, which no browser and no older Android shows. Films would take long.
    preferredAssetRepresentationMode: type === 'images' ? Representation.Compatible : Representation.Current,
  });
  const chosen = assets?.slice(0, limit) ?? [];
  // Android's tool for films reads a path as an address, in which these mean something else (VideoCompressorClass.kt).
  const paths = await keep(chosen.map(it => ({ ...it, fileName: it.fileName?.replace(/[#?%]/g, '_') })));
  return chosen.map(({ width, height }, index) => ({ path: paths[index]!, width, height }));
}

/** The same, with the paths alone. */
export const pickMedia = async (type: MediaType, options?: { limit?: number }) =>
  (await pickMediaFiles(type, options)).map(it => it.path);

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

/** Lets the user take one picture with the system's camera; answers its path, or null. `quality` goes from 0 to 1. */
export async function takePhoto({ quality = 1 } = {}): Promise<string | null> {
  // Android's is another app; a video call takes its own camera back when the user returns from there.
  const giveBack = Platform.OS === 'ios' ? takeCamera() : null;
  const { assets } = await launchCameraAsync({ mediaTypes: ['images'], quality }).finally(giveBack);
  return (await keep(assets ?? []))[0] ?? null;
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
