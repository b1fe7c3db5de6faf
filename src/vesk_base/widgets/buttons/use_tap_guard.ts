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
 * The press of a button. With `avoidBatter` a tap within a second of the last one is dropped, and counts as the
 * last one in turn. So is one that comes while the button works.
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
      // A disabled button stays pressable: its taps count for the guard.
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
