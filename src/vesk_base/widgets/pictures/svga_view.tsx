import { Image } from 'expo-image';
import { View } from 'react-native';

import { LOOPS } from '../../res/loops';

interface Props {
  path: string;
  package?: string;
  width: number;
  height: number;
  fit?: 'contain' | 'cover';
}

/**
 * Plays a packaged animation. On phones it is an animated image, because rendering its sprites would lay out the whole
 * page again sixty times a second.
 */
export const SvgaLoop = ({ path, width, height, fit = 'contain' }: Props) => (
  <View aria-hidden style={{ width, height, pointerEvents: 'none' }}>
    <Image
      source={LOOPS[/(\w+)\.svga$/.exec(path)?.[1] ?? '']}
      contentFit={fit}
      // Apple's decoder may draw a frame on top of the previous one instead of replacing it.
      useAppleWebpCodec={false}
      style={{ width, height }}
    />
  </View>
);
