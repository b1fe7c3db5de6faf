import type { G } from 'react-native-svg';

import type { SvgaFrame } from './svga_movie';

/** Moves a sprite past React, which would compare the whole tree for each frame. */
export function placeSprite(node: InstanceType<typeof G>, { alpha, matrix }: SvgaFrame) {
  const view = node as { setNativeProps(props: object): void };
  view.setNativeProps({ matrix: [...matrix], opacity: alpha });
}
