/** Width of the check box in points, which does not scale with the screen. */
export const SIZE = 18;

type Point = [x: number, y: number];

const START: Point = [4.14, 9.72];
const MIDDLE: Point = [8.1, 12.6];
const END: Point = [13.77, 4.95];

function lerp([x, y]: Point, [toX, toY]: Point, share: number): Point {
  'worklet';
  return [x + (toX - x) * share, y + (toY - y) * share];
}

/**
 * The shape of a round check box at a point of its animation, from unticked (0) to ticked (1). In the first half its
 * ring thickens; in the second it is a disc (`ring` is 0), and the check mark is drawn line by line.
 */
export function checkboxShape(progress: number): { radius: number; ring: number; mark: Point[] } {
  'worklet';
  const side = SIZE - 2 * (1 - Math.abs(progress - 0.5) * 2);
  const radius = side / 2;
  if (progress <= 0.5) return { radius, ring: Math.min(radius, 2 + side * progress), mark: [] };
  const strokes = (progress - 0.5) * 4;
  const mark =
    strokes < 1 ? [START, lerp(START, MIDDLE, strokes)] : [START, MIDDLE, lerp(MIDDLE, END, strokes - 1)];
  return { radius, ring: 0, mark };
}
