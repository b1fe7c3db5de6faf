import type { G } from 'react-native-svg';

import type { SvgaFrame } from './svga_movie';

export function placeSprite(node: InstanceType<typeof G>, { alpha, matrix }: SvgaFrame) {
  const { elementRef } = node as unknown as { elementRef: { current: SVGElement | null } };
  elementRef.current?.setAttribute('transform', `matrix(${matrix.join(' ')})`);
  elementRef.current?.setAttribute('opacity', String(alpha));
}
