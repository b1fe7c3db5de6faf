import type { PackagedFile } from './assets';

/** On phones all packaged files are part of the app. */
export async function keepAtHand(_urgent: PackagedFile[]): Promise<void> {}
