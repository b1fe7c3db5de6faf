import { clamp } from '@/platform/clamp';

/** Between two windows. */
const GAP = 8;

export interface Place {
  x: number;
  y: number;
}

interface Size {
  width: number;
  height: number;
}

/**
 * Where a dragged window goes. The first drag may take it beyond every edge but the left one; the next one fetches
 * it back. The bounds are those of the screen, less the window.
 */
export function placeOf({ x, y }: Place, isFirstDrag: boolean, { width, height }: Size): Place {
  if (isFirstDrag) return { x: Math.max(x, 0), y };
  return { x: clamp(x, 0, width), y: clamp(y, 0, height) };
}

/** Where a window stands that would lie on another one: at its left, or below it where that is no room. */
export function placeBeside({ x, y }: Place, size: Size, other: (Place & Size) | null): Place {
  const isClear =
    !other ||
    x + size.width <= other.x ||
    x >= other.x + other.width ||
    y + size.height <= other.y ||
    y >= other.y + other.height;
  if (isClear) return { x, y };
  const left = other.x - size.width - GAP;
  return left >= 0 ? { x: left, y } : { x, y: other.y + other.height + GAP };
}
