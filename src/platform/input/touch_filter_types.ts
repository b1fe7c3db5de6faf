import type { ReactNode } from 'react';

/** Where and when a finger touches the window; times of one filter can be compared with each other only. */
export interface Touch {
  x: number;
  y: number;
  time: number;
}

export interface TouchFilterProps {
  /** A finger has come down. When the answer is no, it presses nothing; it may still scroll and focus a field. */
  mayPress(touch: Touch): boolean;
  onLifted(time: number): void;
  children: ReactNode;
}
