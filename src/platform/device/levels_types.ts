/** The volume or the brightness of the device, from 0 to 1. */
interface Level {
  read(): Promise<number>;
  set(value: number): Promise<void>;
  /** Returns control to the system. `before` is the value from before the app's first change. */
  giveBack(before: number): Promise<void>;
}

export type Levels = Record<'volume' | 'brightness', Level>;
