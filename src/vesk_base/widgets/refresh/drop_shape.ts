import { clamp } from '@/platform/clamp';

/**
 * The pull after which the drop in a list's header begins to stretch, and the maximum by which it stretches, in points.
 */
const STRETCH_START = 44;
const MAX_STRETCH = 50;

const RADIUS = 12;
const TOP = 20;

/** The size of the completely stretched drop. */
export const DROP_SIZE = { width: 2 * RADIUS, height: TOP + MAX_STRETCH + RADIUS / 2 };

export function dropStretch(pull: number): number {
  'worklet';
  return clamp(pull - STRETCH_START, 0, MAX_STRETCH);
}

/** The SVG path of the drop: a round head, and a tail that becomes narrower as it stretches. */
export function dropPath(stretch: number): string {
  'worklet';
  const [left, right, end] = [0, 2 * RADIUS, TOP + stretch];
  const [inner, waist, bend] = [0.2 * stretch, 0.1 * stretch, TOP + stretch / 5];
  return [
    `M${left} ${TOP}`,
    `C${left} ${TOP} ${left + waist} ${bend} ${left + inner} ${end}`,
    `A${waist} ${waist} 0 0 0 ${right - inner} ${end}`,
    `C${right - inner} ${end} ${right - waist} ${bend} ${right} ${TOP}`,
    `A${RADIUS} ${RADIUS} 0 0 0 ${left} ${TOP}`,
    // The lower half of the head, which is visible while the tail is short.
    `A${RADIUS} ${RADIUS} 0 0 0 ${right} ${TOP}Z`,
  ].join('');
}
