import type { PackagedFile } from './assets';

/** On phones all packaged files are part of the app. */
export async function preloadAssets(_urgent: PackagedFile[]): Promise<void> {}
