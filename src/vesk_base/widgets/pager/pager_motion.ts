import { clamp } from '@/platform/clamp';

/** The speed in pixels per second above which even a short drag leads to the next page. */
const FLING = 350;
/** The share of the finger's movement that the pages follow beyond an end. */
const RESISTANCE = 0.3;

/** The pager's position if the finger has dragged it to `wanted`. Positions are in pages. */
export function followFinger(wanted: number, count: number, bounces: boolean) {
  'worklet';
  const inside = clamp(wanted, 0, Math.max(count - 1, 0));
  return bounces ? inside + (wanted - inside) * RESISTANCE : inside;
}

/** The page at which the pager stops after the release. A positive `speed` leads to later pages. */
export function restingPage(position: number, speed: number, count: number) {
  'worklet';
  const thrown = speed > 0 ? Math.ceil(position) : Math.floor(position);
  return clamp(Math.abs(speed) > FLING ? thrown : Math.round(position), 0, Math.max(count - 1, 0));
}

/** The page closest to the centre, and the first and last visible page. */
export function sightAt(position: number) {
  'worklet';
  return { page: Math.round(position), first: Math.floor(position), last: Math.ceil(position) };
}

export function mountedPages(
  { page, first, last }: ReturnType<typeof sightAt>,
  around: number,
  count: number,
) {
  const from = clamp(Math.min(first, page - around), 0, Math.max(count - 1, 0));
  const to = Math.min(Math.max(last, page + around, from), count - 1);
  return Array.from({ length: to - from + 1 }, (_, step) => from + step);
}
