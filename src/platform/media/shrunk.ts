import type { Size } from './media_tools_types';

/** Scales a size down until its width or its height equals that of `least`. Never enlarges it. */
export function shrunk({ width, height }: Size, least: Size): Size {
  const scale = Math.max(1, Math.min(width / least.width, height / least.height));
  return { width: Math.round(width / scale), height: Math.round(height / scale) };
}
