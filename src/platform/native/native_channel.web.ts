import type { ChannelHandler } from './channel';

/** Browsers have no native modules. */
export const nativeChannel = (_name: string): ChannelHandler | null => null;
