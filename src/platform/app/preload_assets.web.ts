import { LogUtil } from '../log_util';
import { allAssets, type PackagedFile } from './assets';
import { readPackagedBytes } from './packaged_bytes';

/**
 * Downloads packaged files into the browser's cache, so that they show offline. If there is a service worker, downloads
 * only the `urgent` ones: the worker gets all files itself, but only after some seconds. Pages without https have none.
 */
export async function preloadAssets(urgent: PackagedFile[]): Promise<void> {
  const files = 'serviceWorker' in navigator ? urgent : [...urgent, ...allAssets()];
  try {
    // One at a time, to leave connections free for the user's own requests.
    for (const file of files) await readPackagedBytes(file);
  } catch (error) {
    LogUtil.v(error);
  }
}
