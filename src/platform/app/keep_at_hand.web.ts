import { LogUtil } from '../log_util';
import { allAssets, type PackagedFile } from './assets';
import { readPackagedBytes } from './packaged_bytes';

/**
 * Fetches packaged files into the browser's cache, so that they show without a network. The service worker does that
 * for all of them, but it takes some seconds, and a page that is not secure has none.
 */
export async function keepAtHand(urgent: PackagedFile[]): Promise<void> {
  const files = 'serviceWorker' in navigator ? urgent : [...urgent, ...allAssets()];
  try {
    // One at a time, so that the user's own requests find a free connection.
    for (const file of files) await readPackagedBytes(file);
  } catch (error) {
    LogUtil.v(error);
  }
}
