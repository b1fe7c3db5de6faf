import type { PackagedFile } from './assets';

/** Does nothing: on phones all packaged files are part of the app. Browsers have to download them. */
export async function preloadAssets(_urgent: PackagedFile[]): Promise<void> {}
