import type { KeyboardEvent } from 'react';
import type { ViewProps } from 'react-native';

import { clamp } from '@/platform/clamp';

/** How far an arrow key or a screen reader's gesture moves the value, from 0 to 1. */
const STEP = 0.1;

const KEYS: Record<string, number> = { ArrowLeft: -STEP, ArrowDown: -STEP, ArrowRight: STEP, ArrowUp: STEP };

/** Makes a bar usable with screen readers and arrow keys. `value` goes from 0 to 1. */
export const barInput = (name: string, value: number, moveTo: (value: number) => void): ViewProps => {
  const move = (by: number) => moveTo(clamp(value + by, 0, 1));
  return {
    accessible: true,
    accessibilityRole: 'adjustable',
    accessibilityLabel: name,
    'aria-valuemin': 0,
    'aria-valuemax': 100,
    'aria-valuenow': Math.round(value * 100),
    'aria-valuetext': `${Math.round(value * 100)}%`,
    accessibilityActions: [{ name: 'increment' }, { name: 'decrement' }],
    onAccessibilityAction: event => move(event.nativeEvent.actionName === 'increment' ? STEP : -STEP),
    // The rest is for browsers only.
    tabIndex: 0,
    onKeyDown(event: KeyboardEvent) {
      const by = KEYS[event.key];
      if (!by) return;
      event.preventDefault();
      move(by);
    },
  } as ViewProps;
};
