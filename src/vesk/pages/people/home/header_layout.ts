import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { clamp } from '@/platform/clamp';
import { w } from '@/platform/screen';

/** Background of the header and the user's details; the sections below are white. */
export const PAGE_GROUND = '#FAFAFA';

/** Height of the toolbar. Unlike other sizes, it does not scale with the screen's width. */
export const TOOLBAR_HEIGHT = 56;
/** The title fades in over this scroll distance, which is scaled with the screen's width. */
const FADE_DISTANCE = 238;
/** The header keeps at least this height for the status bar, even if there is none. */
const LEAST_STATUS_BAR = 24;

export function useHeaderLayout() {
  const { top } = useSafeAreaInsets();
  const barHeight = top + TOOLBAR_HEIGHT;
  const fadeDistance = w(FADE_DISTANCE);
  const headerHeight = Math.max(top, LEAST_STATUS_BAR) + fadeDistance - TOOLBAR_HEIGHT;
  /** `collapse` is the scroll distance after which only the bar is left of the header. */
  return { top, barHeight, fadeDistance, headerHeight, collapse: headerHeight - barHeight };
}

/** Goes from 0 to 1 while `value` goes from `from` to `to`. */
export function ramp(value: number, from: number, to: number) {
  'worklet';
  return clamp((value - from) / (to - from), 0, 1);
}
