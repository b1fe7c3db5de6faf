import type { FarEnd } from '@/platform/native/channel';
import { Emitter } from '@/platform/emitter';

/** Where there is no native side, nothing goes wrong on it; `farEnds.send` lets it. */
export const nativeErrors = (): FarEnd => ({ invoke: () => null, events: new Emitter() });
