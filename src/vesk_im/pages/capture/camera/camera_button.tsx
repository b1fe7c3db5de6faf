/*
 * Draws a stroked line icon inside a square touch target. The icon's name does double duty: it
 * selects the path in the table and is the label that a screen reader speaks, so renaming an entry
 * changes both.
 */
import { Pressable } from 'react-native';
import Svg, { Path } from 'react-native-svg';

import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';

/** The icons' SVG paths, by the accessibility label of their button. */
const OUTLINES = {
  切换摄像头:
    'M3 7.5h4L8.5 5h7L17 7.5h4V19H3zM8.6 12.4a3.5 3.5 0 0 1 6.4-1.2m.2-1.8v2h-2m2.2 2.2a3.5 3.5 0 0 1-6.4 1.2m-.2 1.8v-2h2',
  关闭: 'M5 9l7 7 7-7',
  重拍: 'M8.5 5L4.5 9l4 4M5 9h9.5a5 5 0 0 1 0 10H8',
  完成: 'M4.5 12.5l5 5 10-11',
};

/**
 * The names come from the keys of the path table, so a name without a path does not compile.
 */
interface Props {
  name: keyof typeof OUTLINES;
  color?: string;
  /** True: the icon is on a white disc. */
  isRound?: boolean;
  onPress: () => void;
}

export const CameraButton = ({ name, color = AppColors.white, isRound, onPress }: Props) => (
  <Pressable
    accessibilityRole="button"
    aria-label={name}
    style={[styles.button, isRound && styles.round]}
    onPress={onPress}
  >
    <Svg width={w(30)} height={w(30)} viewBox="0 0 24 24">
      <Path
        d={OUTLINES[name]}
        fill="none"
        stroke={color}
        strokeWidth={name === '切换摄像头' ? 1.4 : 2}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
    </Svg>
  </Pressable>
);

/**
 * `round` has half the button's size as its radius, 32 of 64, which makes a full circle. Change
 * the two together.
 */
const styles = scaledStyles(() => ({
  button: { width: w(64), height: w(64), alignItems: 'center', justifyContent: 'center' },
  round: { borderRadius: w(32), backgroundColor: AppColors.white },
}));
