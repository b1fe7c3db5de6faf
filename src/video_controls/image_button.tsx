import { Pressable } from 'react-native';

import { w } from '@/platform/screen';
import { ImageUtil } from '@/vesk_base/utils/image_util';

interface Props {
  /** Read out by screen readers. */
  name: string;
  image: string;
  package?: string;
  /** Both in units of the design frame. */
  size: number;
  padding?: number;
  onPress: () => void;
}

/** A button over a picture or a video. */
export const ImageButton = ({ name, image, size, padding = 10, onPress, ...source }: Props) => (
  <Pressable
    accessibilityRole="button"
    accessibilityLabel={name}
    style={{ padding: w(padding) }}
    onPress={onPress}
  >
    {ImageUtil.loadAssetImage(image, { width: w(size), height: w(size), ...source })}
  </Pressable>
);
