import { clamp } from '@/platform/clamp';

import type { TabChange } from './tab_controller';

/** How far a tab is highlighted, from 0 to 1. */
export function selectedShare(tab: number, position: number, { from, to }: TabChange): number {
  'worklet';
  // After a tap only the old and the new tab change, and not those between them.
  if (from !== to) {
    const left = Math.min(Math.abs((position - to) / (from - to)), 1);
    return tab === to ? 1 - left : tab === from ? left : 0;
  }
  return Math.max(0, 1 - Math.abs(position - tab));
}

/** Interpolates between two neighbouring values of a list, for example the positions of tabs. */
export function between(values: readonly number[], position: number): number {
  'worklet';
  const last = values.length - 1;
  const place = clamp(position, 0, last);
  const low = Math.floor(place);
  const from = values[low] ?? 0;
  return from + ((values[Math.min(low + 1, last)] ?? from) - from) * (place - low);
}

/** The scroll offset at which a tab is in the middle of the tab bar, as far as the ends allow that. */
export function centredOffset(centre: number, viewport: number, content: number): number {
  'worklet';
  return clamp(centre - viewport / 2, 0, Math.max(content - viewport, 0));
}

interface StripPlace {
  offset: number;
  /** The position between the tabs. */
  position: number;
}

/** The scroll offset of the tab bar during the animation after a tap. */
export function offsetOnTheWay(start: StripPlace, end: StripPlace, position: number): number {
  'worklet';
  const way = start.position - end.position;
  const left = way ? clamp((position - end.position) / way, 0, 1) : 0;
  return end.offset + (start.offset - end.offset) * left;
}
