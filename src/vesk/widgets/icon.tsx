/*
 * Provides asset pictures as icons: a plain one, one that switches between two pictures, and one
 * that can be pressed. All of them take their size in design pixels and end up in `Icon`, which
 * does the scaling. The button replaces its icon with a spinner while the press handler is
 * working.
 */
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import { type OnTap, usePress, working } from '@/vesk_base/widgets/buttons/use_press';
import { Spinner } from '@/vesk_base/widgets/loading/spinner';

interface IconProps {
  name: string;
  /** In design pixels. */
  size: number;
  color?: string;
}

export const Icon = ({ name, size, color }: IconProps) =>
  ImageUtil.loadAssetImage(name, { width: w(size), height: w(size), color });

interface TwoStateIconProps extends Omit<IconProps, 'name'> {
  off: string;
  on: string;
  isOn: boolean;
}

/** Renders both pictures and hides one, so that it is already loaded when `isOn` changes. */
export const TwoStateIcon = ({ off, on, isOn, ...icon }: TwoStateIconProps) => (
  <View>
    <View style={isOn && styles.unseen}>
      <Icon name={off} {...icon} />
    </View>
    <View style={[StyleSheet.absoluteFill, !isOn && styles.unseen]}>
      <Icon name={on} {...icon} />
    </View>
  </View>
);

interface IconButtonProps extends IconProps {
  /** For screen readers. */
  label: string;
  onPress: OnTap;
  style?: StyleProp<ViewStyle>;
  hitSlop?: number;
}

export function IconButton({ label, onPress, style, hitSlop, ...icon }: IconButtonProps) {
  // `tap` wraps `onPress` and has to be the handler given to `Pressable`; with `onPress` itself,
  // `isWorking` would not follow the press.
  const { isWorking, tap } = usePress(onPress);
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      {...working(isWorking)}
      style={style}
      hitSlop={hitSlop}
      onPress={tap}
    >
      {isWorking ? (
        <Spinner size={w(icon.size)} color={icon.color ?? AppColors.grey99} />
      ) : (
        <Icon {...icon} />
      )}
    </Pressable>
  );
}

/**
 * Opacity keeps a hidden picture mounted and in the layout. `off` gives `TwoStateIcon` its size
 * even while `on` is showing.
 */
const styles = StyleSheet.create({ unseen: { opacity: 0 } });
