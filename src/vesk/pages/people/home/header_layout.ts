import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { clamp } from '@/platform/clamp';
import { w } from '@/platform/screen';

/** Behind the header and the words about its owner; the sections below are white. */
export const PAGE_GROUND = '#FAFAFA';

/** Not scaled. */
export const TOOLBAR_HEIGHT = 56;
/** The title fades in over so much of the design frame. */
const FADE_DISTANCE = 238;
/** The header counts on a status bar, and keeps this much room where there is none. */
const LEAST_STATUS_BAR = 24;

export function useHeaderLayout() {
  const { top } = useSafeAreaInsets();
  const barHeight = top + TOOLBAR_HEIGHT;
  const fadeDistance = w(FADE_DISTANCE);
  const headerHeight = Math.max(top, LEAST_STATUS_BAR) + fadeDistance - TOOLBAR_HEIGHT;
  /** `collapse` is how far the page scrolls until only the bar is left of the header. */
  return { top, barHeight, fadeDistance, headerHeight, collapse: headerHeight - barHeight };
}

/** From 0 to 1, while `value` goes from `from` to `to`. */
export function ramp(value: number, from: number, to: number) {
  'worklet';
  return clamp((value - from) / (to - from), 0, 1);
}
