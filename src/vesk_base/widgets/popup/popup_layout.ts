export interface Rect {
  x: number;
  y: number;
  width: number;
  height: number;
}

export const ITEM = { width: 140, height: 48 };
export const ARROW = { width: 15, height: 10 };
/** Least distance from the edges of the screen. */
const MARGIN = 10;

export interface PopupLayout extends Rect {
  columns: number;
  /** The menu stands above its anchor, and the arrow points down. */
  isDown: boolean;
  arrowX: number;
}

/** The place of a menu of `count` items beside its anchor. */
export function layOutPopup(
  anchor: Rect,
  count: number,
  maxColumn: number,
  screen: { width: number; top: number },
): PopupLayout {
  const columns = columnCount(count, maxColumn);
  const width = ITEM.width * columns;
  const height = ITEM.height * Math.ceil(count / columns);
  const centre = anchor.x + anchor.width / 2;
  const rightmost = screen.width - width - MARGIN;
  const left = Math.max(centre - width / 2, MARGIN);
  const isDown = anchor.y - height > screen.top + MARGIN;
  return {
    x: left + width > screen.width && rightmost > MARGIN ? rightmost : left,
    y: isDown ? anchor.y - height - ARROW.height : anchor.y + anchor.height + ARROW.height,
    width,
    height,
    columns,
    isDown,
    arrowX: centre - ARROW.width / 2,
  };
}

function columnCount(count: number, maxColumn: number) {
  if (maxColumn !== 4 && maxColumn > 0) return maxColumn;
  if (count === 4) return 2;
  if (count <= maxColumn) return Math.max(count, 1);
  return count <= 6 ? 3 : maxColumn;
}
