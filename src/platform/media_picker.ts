import { launchImageLibraryAsync, type MediaType } from 'expo-image-picker';

import { files } from './files';

/** Lets the user choose from the photos and films on the device; answers their paths. */
export async function pickMedia(type: MediaType, { limit = 1 } = {}): Promise<string[]> {
  const { assets } = await launchImageLibraryAsync({
    mediaTypes: [type],
    allowsMultipleSelection: limit > 1,
    selectionLimit: limit,
  });
  const paths: string[] = [];
  for (const { uri, fileName } of assets?.slice(0, limit) ?? []) {
    // In a folder of its own it can keep its name.
    const path = `${files.temporary}/picked/${Date.now()}${paths.length}/${fileName ?? uri.split('/').pop()}`;
    await files.take(uri, path);
    paths.push(path);
  }
  return paths;
}
