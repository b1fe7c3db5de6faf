import { Emitter } from '@/platform/emitter';
import type { FarEnd } from '@/platform/native/channel';

/** Where there is no native side, nothing goes wrong on it; `farEnds.send` lets it. */
export const nativeErrors = (): FarEnd => ({ invoke: () => null, events: new Emitter() });
