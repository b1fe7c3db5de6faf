/*
 * Makes sure that the packaged file has a local copy, then reads that copy whole into memory.
 */
import { Asset } from 'expo-asset';
import { File } from 'expo-file-system';

import type { PackagedFile } from './assets';

/** The content of a packaged file. */
export async function readPackagedBytes(file: PackagedFile): Promise<Uint8Array> {
  const { localUri, uri } = await Asset.fromModule(file).downloadAsync();
  return new Uint8Array(await new File(localUri ?? uri).arrayBuffer());
}
