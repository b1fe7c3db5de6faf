/**
 * Computes how much of a view can be seen. `intersect` cuts rectangles down to their common part,
 * both for nested exposure areas and for a view within its area; `VisibilityInfo` turns that part
 * into a fraction, which the controller compares with one half.
 */
export interface Rect {
  left: number;
  top: number;
  right: number;
  bottom: number;
}

const NOTHING: Rect = { left: 0, top: 0, right: 0, bottom: 0 };
const TOLERANCE = 0.01;

/** Null when the rectangles do not overlap, or only touch. */
export function intersect(a: Rect, b: Rect): Rect | null {
  const shared = {
    left: Math.max(a.left, b.left),
    top: Math.max(a.top, b.top),
    right: Math.min(a.right, b.right),
    bottom: Math.min(a.bottom, b.bottom),
  };
  return shared.right > shared.left && shared.bottom > shared.top ? shared : null;
}

const area = ({ left, top, right, bottom }: Rect) => (right - left) * (bottom - top);

function isNear(a: number, b: number) {
  const difference = Math.abs(a - b);
  // Equal values pass the first test, so two zeros never reach the division.
  return difference <= TOLERANCE || difference / Math.max(Math.abs(a), Math.abs(b)) <= TOLERANCE;
}

/** How much of a view is visible. */
export class VisibilityInfo {
  readonly size: { width: number; height: number };
  /** The visible part in the view's own coordinates. */
  readonly visibleBounds: Rect;

  constructor(
    readonly key: string,
    /** The whole view, on the screen. */
    readonly bounds: Rect,
    clip: Rect | null,
  ) {
    const { left, top } = bounds;
    this.size = { width: bounds.right - left, height: bounds.bottom - top };
    const visible = clip && intersect(bounds, clip);
    // Relative to the view's corner: a view from -30 to 70 on a screen that starts at 0 gives a
    // left of 30 and a right of 100.
    this.visibleBounds = visible
      ? {
          left: visible.left - left,
          top: visible.top - top,
          right: visible.right - left,
          bottom: visible.bottom - top,
        }
      : NOTHING;
  }

  /** From 0 to 1. */
  get visibleFraction(): number {
    const whole = this.size.width * this.size.height;
    // A view without a size counts as invisible; this also avoids dividing by zero.
    if (isNear(whole, 0)) return 0;
    const fraction = area(this.visibleBounds) / whole;
    // Evens out rounding at both ends: 0.995 becomes 1 and 0.005 becomes 0.
    return isNear(fraction, 0) ? 0 : isNear(fraction, 1) ? 1 : fraction;
  }
}
