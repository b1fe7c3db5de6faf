import type { GestureResponderEvent } from 'react-native';

/** Milliseconds. A longer touch is a long press. */
const TAP_TIME = 300;
/** Pixels. A touch that moves further is a drag. */
const TAP_SLOP = 10;

/**
 * Props for a view that reports taps inside it. Unlike a button, it does not become the responder, so a list inside can
 * still scroll.
 */
export function listenToTaps(onTap: () => void): object {
  let start = { x: 0, y: 0, time: 0 };
  return {
    onTouchStart({ nativeEvent: { pageX, pageY } }: GestureResponderEvent) {
      start = { x: pageX, y: pageY, time: Date.now() };
    },
    onTouchEnd({ nativeEvent: { pageX, pageY } }: GestureResponderEvent) {
      if (Date.now() - start.time < TAP_TIME && Math.hypot(pageX - start.x, pageY - start.y) < TAP_SLOP)
        onTap();
    },
  };
}
