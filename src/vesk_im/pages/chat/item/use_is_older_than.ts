import { useEffect, useReducer } from 'react';

/** Whether more than so many seconds have passed since a time in seconds. The view is drawn anew when they have. */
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
