/** Between the track and the edges of the slider. */
const PADDING = 8;
export const THUMB = 7;
/** How far beside the middle of the thumb a finger takes hold of it. */
export const TOUCH = 22;

/** The way of the thumb from one end to the other. */
export const travel = (width: number) => Math.max(width - 2 * TOUCH, PADDING);

/** Where the parts of a slider lie. `value` and `bufferValue` go from 0 to 1. */
export function sliderLayout(width: number, value: number, bufferValue: number) {
  const right = width - PADDING;
  const placeOf = (share: number) => TOUCH + (width - 2 * TOUCH) * share;
  const middle = placeOf(value);
  return {
    /** At the very end it goes as far as the track. */
    thumb: value >= 1 ? right : middle,
    played: { from: PADDING, to: value > 0 ? middle : PADDING },
    buffered: { from: middle, to: value <= 0 ? middle : bufferValue >= 1 ? right : placeOf(bufferValue) },
    remaining: { from: middle, to: value < 1 ? right : middle },
  };
}
