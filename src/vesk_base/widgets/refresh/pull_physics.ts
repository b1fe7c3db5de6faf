const GIVE = 0.55;

/**
 * How far a list follows a finger beyond its end: less and less, and never by its whole length. A list that has not told
 * its length yet stays where it is: Android ends an app that draws what is no number.
 */
export function stretch(travel: number, length: number): number {
  'worklet';
  if (!length) return 0;
  return (Math.sign(travel) * length * GIVE * Math.abs(travel)) / (GIVE * Math.abs(travel) + length);
}

/** The way of the finger that stretches a list so far. */
export function travelFor(pull: number, length: number): number {
  'worklet';
  if (!length) return 0;
  return (Math.sign(pull) * length * Math.abs(pull)) / (GIVE * (length - Math.abs(pull)));
}

interface PullStep {
  travel: number;
  /** How far the finger has gone on towards the end of the list, negative values, or towards its start. */
  step: number;
  canPullStart: boolean;
  canPullEnd: boolean;
}

/** The way of the finger beyond an end of the list after one more step. On its way back it stops at the end. */
export function nextTravel({ travel, step, canPullStart, canPullEnd }: PullStep): number {
  'worklet';
  if (travel > 0) return Math.max(travel + step, 0);
  if (travel < 0) return Math.min(travel + step, 0);
  return (step > 0 && canPullStart) || (step < 0 && canPullEnd) ? step : 0;
}
