import type { Unsubscribe } from '../../emitter';

export type Output = 'speaker' | 'earpiece';

export interface Tone {
  /** True for the ring tone of an incoming call, which stays silent while the phone is in silent mode. */
  isRing?: boolean;
  /** True for the tone of an outgoing call. The user may leave the app until the call is answered. */
  isCall?: boolean;
}

/** Controls the phone's audio session. The whole app shares it, so nothing else may set it. */
export interface AudioMode {
  /** Routes the sound of a call to the speaker or the earpiece; null ends the call. */
  lead(output: Output | null): Promise<void>;
  /** Call this before a sound starts. With `isAlone` it pauses the music of other apps, otherwise it lowers it. */
  play(options: { isAlone: boolean } & Tone): Promise<void>;
  /**
   * Call this when nothing plays any more, to let the music of other apps resume. Only for iOS: on Android the app
   * could not play anything afterwards.
   */
  rest(): Promise<void>;
  /**
   * Reports when a telephone call begins or ends beside a call in the app. Only on Android; iOS mutes the app's call
   * itself.
   */
  onTelephone(listener: (isOn: boolean) => void): Unsubscribe;
}
