export interface Rect {
  x: number;
  y: number;
  width: number;
  height: number;
}

export const ARROW_HEIGHT = 10;
/** The minimum distance from the edges of the screen. */
const MARGIN = 10;

export interface PopupSizes {
  item: { width: number; height: number };
  arrowWidth: number;
  rightMargin: number;
  /** The space below the status bar that a menu above its anchor must leave free. */
  headroom: number;
}

export const LARGE_ITEMS: PopupSizes = {
  item: { width: 140, height: 48 },
  arrowWidth: 15,
  rightMargin: MARGIN,
  headroom: MARGIN,
};

interface PopupLayout extends Rect {
  columns: number;
  /** True if the menu is above its anchor, so that the arrow points down. */
  isDown: boolean;
  arrowX: number;
}

/** Computes the position of a menu with `count` items next to its anchor. */
export function layOutPopup(
  anchor: Rect,
  count: number,
  columns: number,
  screen: { width: number; top: number },
  { item, arrowWidth, rightMargin, headroom } = LARGE_ITEMS,
): PopupLayout {
  const width = item.width * columns;
  const height = item.height * Math.ceil(count / columns);
  const centre = anchor.x + anchor.width / 2;
  const rightmost = screen.width - width - rightMargin;
  const left = Math.max(centre - width / 2, MARGIN);
  const isDown = anchor.y - height > screen.top + headroom;
  return {
    x: left + width > screen.width && rightmost > MARGIN ? rightmost : left,
    y: isDown ? anchor.y - height - ARROW_HEIGHT : anchor.y + anchor.height + ARROW_HEIGHT,
    width,
    height,
    columns,
    isDown,
    arrowX: centre - arrowWidth / 2,
  };
}

/** The number of columns that fills the rows about evenly. */
export function columnCount(count: number, maxColumn: number) {
  if (maxColumn !== 4 && maxColumn > 0) return maxColumn;
  if (count === 4) return 2;
  if (count <= maxColumn) return Math.max(count, 1);
  return count <= 6 ? 3 : maxColumn;
}
