import type { View } from 'react-native';

import type { Unsubscribe } from '../emitter';

/** Tells of each move of a mouse over a view. A browser also moves a mouse for a finger, but names the finger. */
export function listenToMouseMoves(view: View, listener: () => void): Unsubscribe {
  const element = view as unknown as HTMLElement;
  const onMove = (event: PointerEvent) => {
    if (event.pointerType === 'mouse') listener();
  };
  element.addEventListener('pointermove', onMove);
  return () => element.removeEventListener('pointermove', onMove);
}
