import type { View } from 'react-native';

import type { Unsubscribe } from '../emitter';

/**
 * Calls `listener` whenever a mouse moves over a view. Browsers fire the same event for a finger, which does not count.
 */
export function listenToMouseMoves(view: View, listener: () => void): Unsubscribe {
  const element = view as unknown as HTMLElement;
  const onMove = (event: PointerEvent) => {
    if (event.pointerType === 'mouse') listener();
  };
  element.addEventListener('pointermove', onMove);
  return () => element.removeEventListener('pointermove', onMove);
}
