import type { KeyboardEvent, WheelEvent } from 'react';
import type { ViewProps } from 'react-native';

const KEYS: Record<string, number> = { ArrowUp: -1, ArrowDown: 1, PageUp: -5, PageDown: 5 };

/** The scroll distance for one notch of a mouse wheel. Touchpads send many smaller distances. */
const NOTCH = 100;

/** Lets the arrow keys and the mouse wheel turn a picker's wheel. */
export const deskInput = (turn: (items: number) => void): ViewProps =>
  ({
    tabIndex: 0,
    onKeyDown(event: KeyboardEvent) {
      const items = KEYS[event.key];
      if (!items) return;
      event.preventDefault();
      turn(items);
    },
    onWheel: (event: WheelEvent) => turn(event.deltaY / NOTCH),
  }) as ViewProps;
