import { clamp } from '@/platform/clamp';

export interface Place {
  x: number;
  y: number;
}

interface Bounds {
  /** Of the screen, less those of the window. */
  width: number;
  height: number;
}

/**
 * Where a dragged window goes. The first drag may take it beyond every edge but the left one; the next one fetches
 * it back.
 */
export function placeOf({ x, y }: Place, isFirstDrag: boolean, { width, height }: Bounds): Place {
  if (isFirstDrag) return { x: Math.max(x, 0), y };
  return { x: clamp(x, 0, width), y: clamp(y, 0, height) };
}
