import { createContext, useContext, useEffect, useRef } from 'react';
import type { GestureResponderEvent, ViewProps } from 'react-native';

import { Emitter } from '@/platform/emitter';

/** Fires when the page is covered, closed or in the background. All held buttons then cancel their touch. */
export const TouchesLost = createContext(new Emitter());

interface Handlers {
  onDown(y: number): void;
  /** `distance` is measured from the start of the touch. */
  onMove(y: number, distance: number): void;
  onUp(): void;
  /** Called if the system or the page has cancelled the touch, or the button has been unmounted. */
  onCancel(): void;
}

/** Props for a view that reacts to being held. Each `onDown` is followed by exactly one `onUp` or `onCancel`. */
export function useHold(handlers: Handlers): ViewProps {
  const touchesLost = useContext(TouchesLost);
  const latest = useRef(handlers);
  const start = useRef<{ x: number; y: number } | null>(null);
  useEffect(() => {
    latest.current = handlers;
  });

  const end = (how: 'onUp' | 'onCancel') => {
    if (!start.current) return;
    start.current = null;
    latest.current[how]();
  };

  useEffect(() => {
    const stop = touchesLost.listen(() => end('onCancel'));
    return () => {
      stop();
      end('onCancel');
    };
  }, [touchesLost]);

  return {
    onStartShouldSetResponder: () => true,
    // Otherwise a browser's context menu would end the hold.
    onResponderTerminationRequest: () => false,
    onResponderGrant({ nativeEvent: { pageX, pageY } }: GestureResponderEvent) {
      start.current = { x: pageX, y: pageY };
      handlers.onDown(pageY);
    },
    onResponderMove({ nativeEvent: { pageX, pageY } }: GestureResponderEvent) {
      if (start.current) handlers.onMove(pageY, Math.hypot(pageX - start.current.x, pageY - start.current.y));
    },
    // `onResponderRelease` would only come once all fingers have left the screen. `onResponderEnd` also comes just
    // before `onResponderTerminate`, so `onUp` waits a moment to let a cancellation come first.
    onResponderEnd: () => void Promise.resolve().then(() => end('onUp')),
    onResponderTerminate: () => end('onCancel'),
  };
}
