import { clamp } from '@/platform/clamp';

import type { TabChange } from './tab_controller';

/** How much of the selected look a tab has, from 0 to 1. */
export function selectedShare(tab: number, position: number, { from, to }: TabChange): number {
  'worklet';
  // After a tap the old and the new tab change places, whatever lies between them.
  if (from !== to) {
    const left = Math.min(Math.abs((position - to) / (from - to)), 1);
    return tab === to ? 1 - left : tab === from ? left : 0;
  }
  return Math.max(0, 1 - Math.abs(position - tab));
}

/** The value between two neighbours of a list, such as the places of the tabs. */
export function between(values: readonly number[], position: number): number {
  'worklet';
  const last = values.length - 1;
  const place = clamp(position, 0, last);
  const low = Math.floor(place);
  const from = values[low] ?? 0;
  return from + ((values[Math.min(low + 1, last)] ?? from) - from) * (place - low);
}

/** How far the strip is scrolled when a tab stands in its middle, or as near to it as the ends allow. */
export function centredOffset(centre: number, viewport: number, content: number): number {
  'worklet';
  return clamp(centre - viewport / 2, 0, Math.max(content - viewport, 0));
}

interface StripPlace {
  offset: number;
  /** Between the tabs. */
  position: number;
}

/** How far the strip is scrolled while it runs from one place to another after a tap. */
export function offsetOnTheWay(start: StripPlace, end: StripPlace, position: number): number {
  'worklet';
  const way = start.position - end.position;
  const left = way ? clamp((position - end.position) / way, 0, 1) : 0;
  return end.offset + (start.offset - end.offset) * left;
}
