import { bool, record, text } from '@/vesk_base/entity/record';

/** A member of a private live room. */
export class PrivateLiveMemberBean extends record({
  userId: text,
  headImg: text,
  isSpeeking: bool,
  /** True if the member's microphone is off. */
  isSetMute: bool,
}) {}
