/*
 * Builds the text style for figures from a size, with optional colour and weight.
 */
import type { TextStyle } from 'react-native';

import { AppColors } from '@/vesk_base/res/app_colors';
import { fontFamily } from '@/vesk_base/res/fonts';

interface FigureOptions {
  color?: string;
  fontWeight?: TextStyle['fontWeight'];
}

export class VeskText {
  /** For prices and amounts. `size` is already scaled. */
  static style(size: number, { color = AppColors.black11, fontWeight = '400' }: FigureOptions = {}) {
    // The line height follows the size, so a size of 20 gives 22.
    return {
      fontSize: size,
      color,
      fontWeight,
      letterSpacing: 1,
      lineHeight: size * 1.1,
      textDecorationLine: 'none',
      fontFamily: fontFamily('TRVFont'),
    } satisfies TextStyle;
  }
}
