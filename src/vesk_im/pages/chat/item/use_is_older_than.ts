import { useEffect, useReducer } from 'react';

/** Whether `timestamp` (in seconds) is more than `seconds` ago. Rerenders the view when that becomes true. */
export function useIsOlderThan(seconds: number, timestamp: number | null) {
  const [, redraw] = useReducer((count: number) => count + 1, 0);
  const timeLeft = () => ((timestamp ?? 0) + seconds) * 1000 - Date.now();
  useEffect(() => {
    if (timeLeft() < 0) return;
    const timer = setTimeout(redraw, Math.min(timeLeft(), seconds * 1000) + 1);
    return () => clearTimeout(timer);
  });
  return timeLeft() < 0;
}
