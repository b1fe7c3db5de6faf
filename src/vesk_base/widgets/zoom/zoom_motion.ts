import { clamp } from '@/platform/clamp';

export interface Size {
  width: number;
  height: number;
}

/** At scale 1, the content fits into its frame. `x` and `y` are the offset between their centres. */
export interface Zoom {
  scale: number;
  x: number;
  y: number;
}

export const FITTED: Zoom = { scale: 1, x: 0, y: 0 };

/** The factor by which the content has to be scaled to fit into the frame. */
export const fittingShare = (content: Size, frame: Size) => {
  'worklet';
  return Math.min(frame.width / content.width, frame.height / content.height);
};

/** How far the content can be moved in each direction before there is a gap beside it. */
export function reach(scale: number, content: Size, frame: Size) {
  'worklet';
  const share = fittingShare(content, frame) * scale;
  return {
    x: Math.max(content.width * share - frame.width, 0) / 2 || 0,
    y: Math.max(content.height * share - frame.height, 0) / 2 || 0,
  };
}

/** Limits the offset so that there is no gap beside the content. */
export function confined({ scale, x, y }: Zoom, content: Size, frame: Size): Zoom {
  'worklet';
  const most = reach(scale, content, frame);
  return { scale, x: clamp(x, -most.x, most.x), y: clamp(y, -most.y, most.y) };
}

/** Changes the scale and keeps the content at the given point in place, as far as the edges allow that. */
export function zoomedAt(
  zoom: Zoom,
  scale: number,
  pointX: number,
  pointY: number,
  content: Size,
  frame: Size,
) {
  'worklet';
  const x = pointX - frame.width / 2;
  const y = pointY - frame.height / 2;
  const growth = scale / zoom.scale;
  return confined({ scale, x: x - (x - zoom.x) * growth, y: y - (y - zoom.y) * growth }, content, frame);
}
