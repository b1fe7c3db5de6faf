/** Space between the track and each end of the slider. */
const PADDING = 8;
export const THUMB = 7;
/** Touch radius around the middle of the thumb. */
export const TOUCH = 22;

/** Distance that the thumb can move. */
export const travel = (width: number) => Math.max(width - 2 * TOUCH, PADDING);

/** Positions of a slider's parts, in pixels. `value` and `bufferValue` go from 0 to 1. */
export function sliderLayout(width: number, value: number, bufferValue: number) {
  const right = width - PADDING;
  const placeOf = (share: number) => TOUCH + (width - 2 * TOUCH) * share;
  const middle = placeOf(value);
  return {
    /** The middle of the thumb, which jumps to the end of the track at the maximum. */
    thumb: value >= 1 ? right : middle,
    played: { from: PADDING, to: value > 0 ? middle : PADDING },
    buffered: { from: middle, to: value <= 0 ? middle : bufferValue >= 1 ? right : placeOf(bufferValue) },
    remaining: { from: middle, to: value < 1 ? right : middle },
  };
}
