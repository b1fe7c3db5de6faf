import type { View } from 'react-native';

/**
 * Without this, Chromium takes a quick swipe for a fling, and the next tap only stops the fling instead of pressing
 * something.
 */
export function holdTouches(view: View, isHeld: () => boolean) {
  const element = view as unknown as HTMLElement;
  const hold = (event: TouchEvent) => event.cancelable && isHeld() && event.preventDefault();
  element.addEventListener('touchmove', hold, { passive: false });
  return () => element.removeEventListener('touchmove', hold);
}
