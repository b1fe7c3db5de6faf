import type { View } from 'react-native';

import type { Unsubscribe } from '../emitter';
import type { WheelTurn } from './wheel_types';

/**
 * Browsers report a pinch on a touchpad as a wheel with the control key, in far smaller steps. This factor makes up for
 * that.
 */
const PINCH = 5;

export function listenToWheel(view: View, listener: (turn: WheelTurn) => boolean): Unsubscribe {
  const element = view as unknown as HTMLElement;
  const onWheel = (event: WheelEvent) => {
    const { left, top } = element.getBoundingClientRect();
    const { deltaX, deltaY, ctrlKey, clientX, clientY } = event;
    const turn = { deltaX, deltaY: ctrlKey ? deltaY * PINCH : deltaY, x: clientX - left, y: clientY - top };
    if (listener(turn)) event.preventDefault();
  };
  element.addEventListener('wheel', onWheel, { passive: false });
  return () => element.removeEventListener('wheel', onWheel);
}
