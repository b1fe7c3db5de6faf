import type { FarEnd } from '@/platform/native/channel';

/** Always null: current systems do not reveal a phone's identifiers, and this build belongs to no store. */
export const uniqueCode = (): FarEnd => ({ invoke: () => null });
