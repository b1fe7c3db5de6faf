import type { Unsubscribe } from '../emitter';

export interface Keyboard {
  /** How much of the window the keyboard covers. 0 while it is closed. */
  readonly height: number;
  listen(listener: (height: number) => void): Unsubscribe;
  /** Takes the focus from the text field that has it, which closes the keyboard. */
  dismiss(): void;
}
