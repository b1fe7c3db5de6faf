/*
 * Draws a framed landscape in white strokes without a fill; the 16-unit view box is scaled to
 * w(16), and the stroke width with it.
 */
import { Circle, Path, Rect, Svg } from 'react-native-svg';

import { w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';

export const PictureIcon = () => (
  <Svg
    width={w(16)}
    height={w(16)}
    viewBox="0 0 16 16"
    fill="none"
    stroke={AppColors.white}
    strokeWidth={1.3}
  >
    <Rect x={1} y={2} width={14} height={12} rx={2.5} />
    <Circle cx={5.3} cy={6} r={1.1} />
    <Path d="M2 12.5 6 9l2.5 2L11.5 7.5 15 11" strokeLinejoin="round" />
  </Svg>
);
