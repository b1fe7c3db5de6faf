import { useRef, useState } from 'react';

import { type OnTap, usePress, working } from './use_press';

const GUARD_WINDOW = 1000;
const RELEASE_DELAY = 100;

interface TapGuardOptions {
  onTap: OnTap;
  enabled: boolean;
  avoidBatter: boolean;
}

/**
 * Handles the taps of a button. Ignores them while the button is busy. `avoidBatter` also ignores a tap within a second
 * after the last one, even if that was ignored itself.
 */
export function useTapGuard({ onTap, enabled, avoidBatter }: TapGuardOptions) {
  const [pressed, setPressed] = useState(false);
  const { isWorking, tap } = usePress(onTap);
  const lastTap = useRef(-Infinity);

  const isBatter = () => {
    const sinceLast = Date.now() - lastTap.current;
    lastTap.current = Date.now();
    return sinceLast <= GUARD_WINDOW;
  };

  return {
    pressed: pressed && enabled && !isWorking,
    isWorking,
    handlers: {
      // Not `disabled`, because taps on a disabled button count for `avoidBatter`, too.
      'aria-disabled': !enabled,
      ...(isWorking && working(true)),
      onPressIn: () => setPressed(true),
      onPressOut: () => void setTimeout(() => setPressed(false), RELEASE_DELAY),
      onPress: () => {
        if (avoidBatter && isBatter()) return;
        if (enabled) tap();
      },
    },
  };
}
