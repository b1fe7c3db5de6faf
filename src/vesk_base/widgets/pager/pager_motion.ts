import { clamp } from '@/platform/clamp';

/** Pixels a second from which a short drag still turns the page. */
const FLING = 350;
/** How much of a finger's way a page follows beyond an end. */
const RESISTANCE = 0.3;

/** Where the pages stand for a finger that would have them at `wanted`. All places count in pages. */
export function followFinger(wanted: number, count: number, bounces: boolean) {
  'worklet';
  const inside = clamp(wanted, 0, Math.max(count - 1, 0));
  return bounces ? inside + (wanted - inside) * RESISTANCE : inside;
}

/** The page to come to rest on. `speed` points towards the later pages. */
export function restingPage(position: number, speed: number, count: number) {
  'worklet';
  const thrown = speed > 0 ? Math.ceil(position) : Math.floor(position);
  return clamp(Math.abs(speed) > FLING ? thrown : Math.round(position), 0, Math.max(count - 1, 0));
}

/** The page nearest to the middle, and the first and the last that can be seen. */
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
