import type { View } from 'react-native';

/**
 * Stops the browser from handling touch moves on a view while `isHeld` returns true. Otherwise Chromium takes a quick
 * swipe for a fling, and the next tap only stops the fling instead of pressing something.
 */
export function holdTouches(view: View, isHeld: () => boolean) {
  const element = view as unknown as HTMLElement;
  const hold = (event: TouchEvent) => event.cancelable && isHeld() && event.preventDefault();
  element.addEventListener('touchmove', hold, { passive: false });
  return () => element.removeEventListener('touchmove', hold);
}
