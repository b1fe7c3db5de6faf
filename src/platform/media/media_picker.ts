import { launchImageLibraryAsync, type MediaType } from 'expo-image-picker';

import { files } from '../storage/files';

/** Lets the user choose from the photos and films on the device; answers their paths. */
export async function pickMedia(type: MediaType, { limit = 1 } = {}): Promise<string[]> {
  const { assets } = await launchImageLibraryAsync({
    mediaTypes: [type],
    allowsMultipleSelection: limit > 1,
    selectionLimit: limit,
  });
  const paths: string[] = [];
  for (const { uri, fileName } of assets?.slice(0, limit) ?? []) {
    // In a folder of its own it can keep its name. On Android that comes from the app which has the file.
    const name = (fileName || uri).split('/').pop();
    const path = `${files.temporary}/picked/${Date.now()}${paths.length}/${name}`;
    await files.take(uri, path);
    paths.push(path);
  }
  return paths;
}
