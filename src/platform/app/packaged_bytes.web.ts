/*
 * Fetches a packaged file from its URL and returns its bytes.
 */
import { Asset } from 'expo-asset';

import type { PackagedFile } from './assets';

export async function readPackagedBytes(file: PackagedFile): Promise<Uint8Array> {
  const reply = await fetch(Asset.fromModule(file).uri);
  // `fetch` also resolves for a 404, whose error page would otherwise pass for the file.
  if (!reply.ok) throw new Error(`${reply.url}: ${reply.status}`);
  return new Uint8Array(await reply.arrayBuffer());
}
