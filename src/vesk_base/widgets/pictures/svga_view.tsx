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
 * Plays one packaged animation. A phone has it as a moving picture: drawn sprite by sprite, each would lay out the whole
 * page anew, sixty times a second.
 */
export const SvgaLoop = ({ path, width, height, fit = 'contain' }: Props) => (
  <View aria-hidden style={{ width, height, pointerEvents: 'none' }}>
    <Image
      source={LOOPS[/(\w+)\.svga$/.exec(path)?.[1] ?? '']}
      contentFit={fit}
      // Each frame takes the place of the one before. An iPhone's own decoder may draw it on top of that instead.
      useAppleWebpCodec={false}
      style={{ width, height }}
    />
  </View>
);
