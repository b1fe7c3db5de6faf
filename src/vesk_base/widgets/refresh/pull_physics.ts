/** The share of the finger's movement that the list follows at first. */
const GIVE = 0.55;

/**
 * How far a list moves beyond its end for a finger's movement `travel`: less and less, and never by its whole length.
 * Returns 0 before the list has been measured, because Android crashes if a view's position is NaN.
 */
export function stretch(travel: number, length: number): number {
  'worklet';
  if (!length) return 0;
  return (Math.sign(travel) * length * GIVE * Math.abs(travel)) / (GIVE * Math.abs(travel) + length);
}

/** The inverse of `stretch`: the finger's movement for a pull. */
export function travelFor(pull: number, length: number): number {
  'worklet';
  if (!length) return 0;
  return (Math.sign(pull) * length * Math.abs(pull)) / (GIVE * (length - Math.abs(pull)));
}

interface PullStep {
  travel: number;
  /** The finger's latest movement. Positive values pull at the start of the list, negative ones at its end. */
  step: number;
  canPullStart: boolean;
  canPullEnd: boolean;
}

/** The finger's total movement beyond an end of the list after one more step. Moving back, it stops at 0. */
export function nextTravel({ travel, step, canPullStart, canPullEnd }: PullStep): number {
  'worklet';
  if (travel > 0) return Math.max(travel + step, 0);
  if (travel < 0) return Math.min(travel + step, 0);
  return (step > 0 && canPullStart) || (step < 0 && canPullEnd) ? step : 0;
}
