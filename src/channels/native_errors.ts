import { Emitter } from '@/platform/emitter';
import type { FarEnd } from '@/platform/native/channel';

/** Reports errors of the native code. Here there are none, but `farEnds.send` can simulate one. */
export const nativeErrors = (): FarEnd => ({ invoke: () => null, events: new Emitter() });
