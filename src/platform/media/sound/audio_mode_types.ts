export type Output = 'speaker' | 'earpiece';

/** How a phone treats the app's sound. Nobody else sets it, since a phone has one mode for all that the app does. */
export interface AudioMode {
  /** Leads a talk to the loudspeaker or the earpiece; null when the talk is over. */
  lead(output: Output | null): Promise<void>;
  /**
   * Something is about to play, if need be in the place of other apps' music. Who rings does not where the user has set
   * the phone to silent.
   */
  play(options: { isAlone: boolean; isRing?: boolean }): Promise<void>;
  /** Nothing plays any more, and other apps' music may go on. For iPhones; Android would play nothing from then on. */
  rest(): Promise<void>;
}
