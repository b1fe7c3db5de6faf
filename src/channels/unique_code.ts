import type { FarEnd } from '@/platform/native/channel';

/** Systems of today hand out none of a phone's own numbers, and a build without a store has no channel. */
export const uniqueCode = (): FarEnd => ({ invoke: () => null });
