import { Pressable, type StyleProp, type ViewStyle } from 'react-native';

import { w } from '@/platform/screen';
import { ImageUtil } from '@/vesk_base/utils/image_util';

interface IconProps {
  name: string;
  /** In the design frame. */
  size: number;
  color?: string;
}

export const Icon = ({ name, size, color }: IconProps) =>
  ImageUtil.loadAssetImage(name, { width: w(size), height: w(size), color });

interface IconButtonProps extends IconProps {
  /** What a screen reader says. */
  label: string;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
  hitSlop?: number;
}

export const IconButton = ({ label, onPress, style, hitSlop, ...icon }: IconButtonProps) => (
  <Pressable
    accessibilityRole="button"
    accessibilityLabel={label}
    style={style}
    hitSlop={hitSlop}
    onPress={onPress}
  >
    <Icon {...icon} />
  </Pressable>
);
