import type { Unsubscribe } from '../../emitter';

export type Output = 'speaker' | 'earpiece';

export interface Tone {
  /** Somebody calls the user. It does not sound where she has set the phone to silent. */
  isRing?: boolean;
  /** The user calls, and may look at another app until the talk begins. */
  isCall?: boolean;
}

/** How a phone treats the app's sound. Nobody else sets it, since a phone has one mode for all that the app does. */
export interface AudioMode {
  /** Leads a talk to the loudspeaker or the earpiece; null when the talk is over. */
  lead(output: Output | null): Promise<void>;
  /** Something is about to play: in the place of other apps' music, or else above it, which then grows quiet. */
  play(options: { isAlone: boolean } & Tone): Promise<void>;
  /** Nothing plays any more, and other apps' music may go on. For iPhones; Android would play nothing from then on. */
  rest(): Promise<void>;
  /** Hears whether the user speaks on the telephone beside a talk. For Android; an iPhone silences the talk itself. */
  onTelephone(listener: (isOn: boolean) => void): Unsubscribe;
}
