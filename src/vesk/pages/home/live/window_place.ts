/** Space between two windows. */
const GAP = 8;

export interface Place {
  x: number;
  y: number;
}

interface Size {
  width: number;
  height: number;
}

/** If a window would overlap another one, moves it to the left of that one, or below if there is no room. */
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
