import type { ChannelHandler } from '@/platform/native/channel';

/** Always null: current systems do not reveal a phone's identifiers, and this build belongs to no store. */
export const uniqueCode = (): ChannelHandler => ({ invoke: () => null });
