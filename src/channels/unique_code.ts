import type { ChannelHandler } from '@/platform/native/channel';

/** Always null: current systems hide a phone's identifiers, and builds are not marked with the name of an app store. */
export const uniqueCode = (): ChannelHandler => ({ invoke: () => null });
