import type { FarEnd } from './channel';

/** A browser has no native modules. */
export const nativeChannel = (_name: string): FarEnd | null => null;
