import { useEffect, useEffectEvent } from 'react';

import type { TouchFilterProps } from './touch_filter_types';

/** In a browser a press is a click. */
export function TouchFilter({ mayPress, onLifted, children }: TouchFilterProps) {
  const ask = useEffectEvent(mayPress);
  const tellLifted = useEffectEvent(onLifted);
  useEffect(() => {
    const ending = new AbortController();
    const options = { capture: true, signal: ending.signal };
    let isRefused = false;
    window.addEventListener(
      'pointerdown',
      ({ clientX, clientY, timeStamp }) => (isRefused = !ask({ x: clientX, y: clientY, time: timeStamp })),
      options,
    );
    window.addEventListener('pointerup', ({ timeStamp }) => tellLifted(timeStamp), options);
    window.addEventListener(
      'click',
      event => {
        // Clicks of keys and scripts have no count.
        if (!isRefused || !event.detail) return;
        event.stopPropagation();
        event.preventDefault();
      },
      options,
    );
    return () => ending.abort();
  }, []);
  return children;
}
