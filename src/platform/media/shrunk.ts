import type { Size } from './media_tools_types';

/** The size of a picture that shrinks until one side has come down to its measure, and never grows. */
export function shrunk({ width, height }: Size, least: Size): Size {
  const scale = Math.max(1, Math.min(width / least.width, height / least.height));
  return { width: Math.round(width / scale), height: Math.round(height / scale) };
}
