import { clamp } from '@/platform/clamp';

export interface Size {
  width: number;
  height: number;
}

/** At scale 1 the content fits its frame; `x` and `y` move its middle away from the frame's. */
export interface Zoom {
  scale: number;
  x: number;
  y: number;
}

export const FITTED: Zoom = { scale: 1, x: 0, y: 0 };

/** The share of its own size at which a picture just fits. */
export const fittingShare = (content: Size, frame: Size) => {
  'worklet';
  return Math.min(frame.width / content.width, frame.height / content.height);
};

/** How far the content can move to each side before the frame shows beside it. */
export function reach(scale: number, content: Size, frame: Size) {
  'worklet';
  const share = fittingShare(content, frame) * scale;
  return {
    x: Math.max(content.width * share - frame.width, 0) / 2 || 0,
    y: Math.max(content.height * share - frame.height, 0) / 2 || 0,
  };
}

export function confined({ scale, x, y }: Zoom, content: Size, frame: Size): Zoom {
  'worklet';
  const most = reach(scale, content, frame);
  return { scale, x: clamp(x, -most.x, most.x), y: clamp(y, -most.y, most.y) };
}

/** Changes the scale so that what lies at a point of the frame stays there, as far as the edges allow. */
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
