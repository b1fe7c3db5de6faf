import {
  type ImagePickerAsset,
  launchCameraAsync,
  launchImageLibraryAsync,
  type MediaType,
} from 'expo-image-picker';

import { files } from '../storage/files';

/** Lets the user choose from the photos and films on the device; answers their paths. */
export async function pickMedia(type: MediaType, { limit = 1 } = {}): Promise<string[]> {
  const { assets } = await launchImageLibraryAsync({
    mediaTypes: [type],
    allowsMultipleSelection: limit > 1,
    selectionLimit: limit,
  });
  return keep(assets?.slice(0, limit) ?? []);
}

/** Lets the user take one picture with the system's camera; answers its path, or null when there is none. */
export async function takePhoto(): Promise<string | null> {
  const { assets } = await launchCameraAsync({ mediaTypes: ['images'] });
  return (await keep(assets ?? []))[0] ?? null;
}

async function keep(assets: readonly ImagePickerAsset[]): Promise<string[]> {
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
