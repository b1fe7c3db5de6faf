import { clamp } from '@/platform/clamp';

export type HeaderCollapseMode = 'pin' | 'parallax' | 'none';

export interface Extents {
  /** The height of the collapsed bar. */
  minExtent: number;
  /** The height of the expanded bar. */
  maxExtent: number;
}

const PICTURE_START = 0.25;
/** The expanded background fades over the last pixels before the bar has collapsed, and never below `FAINTEST`. */
const BACKGROUND_FADE = 56;
const FAINTEST = 0.25;

const share = (value: number) => {
  'worklet';
  return clamp(value, 0, 1);
};

/** How far the bar has collapsed, in pixels. */
export function collapsedBy(scrolled: number, { minExtent, maxExtent }: Extents): number {
  'worklet';
  return clamp(scrolled, 0, maxExtent - minExtent);
}

/** 1 minus the collapsed bar's opacity. The bar starts to fade in when the header is only twice as high as the bar. */
export function toolbarOpacity(scrolled: number, { minExtent, maxExtent }: Extents): number {
  'worklet';
  return share((maxExtent - scrolled - minExtent) / minExtent);
}

/** How far the collapsed bar's picture has faded in. It starts a little later than the bar's content. */
export function pictureProgress(ofToolbar: number): number {
  'worklet';
  return share((1 - ofToolbar - PICTURE_START) / (1 - PICTURE_START));
}

export function backgroundOpacity(scrolled: number, extents: Extents): number {
  'worklet';
  const way = extents.maxExtent - extents.minExtent;
  if (way === 0) return 1;
  const start = Math.max(0, 1 - BACKGROUND_FADE / way);
  return Math.max(FAINTEST, 1 - share((collapsedBy(scrolled, extents) / way - start) / (1 - start)));
}

/** The top of the expanded background, relative to the top of the screen. */
export function backgroundTop(scrolled: number, extents: Extents, mode: HeaderCollapseMode): number {
  'worklet';
  const collapsed = collapsedBy(scrolled, extents);
  if (mode === 'none') return 0;
  return mode === 'pin' ? -collapsed : -collapsed / 4;
}
