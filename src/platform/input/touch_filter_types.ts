import type { ReactNode } from 'react';

/** Where and when a finger touches the window. A `time` can only be compared with others of the same filter. */
export interface Touch {
  x: number;
  y: number;
  time: number;
}

export interface TouchFilterProps {
  /**
   * Called when a finger touches the window. If it returns false, the touch presses nothing, but it may still scroll
   * and focus a field.
   */
  mayPress(touch: Touch): boolean;
  onLifted(time: number): void;
  children: ReactNode;
}
