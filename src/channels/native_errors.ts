import { Emitter } from '@/platform/emitter';
import type { ChannelHandler } from '@/platform/native/channel';

/** Reports errors of the native code. Here there are none, but `channels.send` can simulate one. */
export const nativeErrors = (): ChannelHandler => ({ invoke: () => null, events: new Emitter() });
