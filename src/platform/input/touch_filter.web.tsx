import { useEffect, useEffectEvent } from 'react';

import type { TouchFilterProps } from './touch_filter_types';

/** In browsers a press is a click, so this suppresses clicks. */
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
        // `detail` is 0 for clicks by the keyboard or by scripts. They are never suppressed.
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
