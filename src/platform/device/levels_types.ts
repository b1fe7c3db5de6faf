/** A setting of the device, from 0 to 1. */
interface Level {
  read(): Promise<number>;
  set(value: number): Promise<void>;
  /** Ends the app's say; `before` is what was read first. */
  giveBack(before: number): Promise<void>;
}

export type Levels = Record<'volume' | 'brightness', Level>;
