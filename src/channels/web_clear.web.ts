import type { ChannelHandler } from '@/platform/native/channel';

/** Does nothing: only the browser's own settings can delete what other pages have stored. */
export const webClear = (): ChannelHandler => ({ invoke: () => null });
