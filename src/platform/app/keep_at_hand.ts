import type { PackagedFile } from './assets';

/** A phone has all packaged files with it. */
export async function keepAtHand(_urgent: PackagedFile[]): Promise<void> {}
