import type { FarEnd } from './channel';

/** Browsers have no native modules. */
export const nativeChannel = (_name: string): FarEnd | null => null;
