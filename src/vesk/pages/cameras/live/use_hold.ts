import { createContext, useContext, useEffect, useRef } from 'react';
import type { GestureResponderEvent, ViewProps } from 'react-native';

import { Emitter } from '@/platform/emitter';

/** Tells the held buttons below that their touch counts no longer: the page is covered, closing or out of sight. */
export const TouchesLost = createContext(new Emitter());

interface Handlers {
  onDown(y: number): void;
  /** `distance` is measured from where the finger came down. */
  onMove(y: number, distance: number): void;
  onUp(): void;
  /** The system or the page has taken the touch away, or the button has gone under the finger. */
  onCancel(): void;
}

/** The props of a view that is held. Each `onDown` is followed by exactly one `onUp` or `onCancel`. */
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
    // Without this, a browser's menu for a long touch ends the hold.
    onResponderTerminationRequest: () => false,
    onResponderGrant({ nativeEvent: { pageX, pageY } }: GestureResponderEvent) {
      start.current = { x: pageX, y: pageY };
      handlers.onDown(pageY);
    },
    onResponderMove({ nativeEvent: { pageX, pageY } }: GestureResponderEvent) {
      if (start.current) handlers.onMove(pageY, Math.hypot(pageX - start.current.x, pageY - start.current.y));
    },
    // Unlike the release, this also comes while another finger still lies on the screen. It also comes just before
    // the termination of a touch that was taken away, which therefore gets to speak first.
    onResponderEnd: () => void Promise.resolve().then(() => end('onUp')),
    onResponderTerminate: () => end('onCancel'),
  };
}
