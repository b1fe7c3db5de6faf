import type { ViewStyle } from 'react-native';

import { w } from '@/platform/screen';

import { AppColors } from '@/vesk_base/res/app_colors';

/** Box styles that several pages share. */
export const AppDecoration = {
  get whiteBorderEE0Point56(): ViewStyle {
    return {
      backgroundColor: AppColors.white,
      borderWidth: w(0.5),
      borderColor: AppColors.greyEE,
      borderRadius: w(6),
    };
  },
  get whiteF7F716(): ViewStyle {
    return { backgroundColor: AppColors.greyF7, borderRadius: w(16) };
  },
  get th1Aeme16(): ViewStyle {
    return { backgroundColor: `${AppColors.theme}1A`, borderRadius: w(16) };
  },
};
