import type { FarEnd } from '@/platform/native/channel';

/** A browser keeps what pages store to itself; its user clears it in the browser's own settings. */
export const webClear = (): FarEnd => ({ invoke: () => null });
