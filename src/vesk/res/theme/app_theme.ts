import type { TextStyle } from 'react-native';

import { sp } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { fontFamily } from '@/vesk_base/res/fonts';

interface Features {
  fontWeight?: TextStyle['fontWeight'];
  family?: string;
  /** As a multiple of the font size. */
  lineHeight?: number;
}

const font = (color: string, size: number, features: Features = {}) => {
  const { fontWeight, family, lineHeight } = features;
  let made: TextStyle = {};
  return () => {
    const fontSize = sp(size);
    // Returns the same object until the window is resized.
    if (made.fontSize !== fontSize)
      made = {
        fontSize,
        color,
        ...(fontWeight && { fontWeight }),
        ...(family && { fontFamily: fontFamily(family) }),
        ...(lineHeight && { lineHeight: fontSize * lineHeight }),
      };
    return made;
  };
};

const STYLES = {
  whCCite11: font(AppColors.white80, 11),
  orangeA94F12: font(AppColors.orange, 12),
  redFF1918Med: font(AppColors.redFF19, 18, { fontWeight: FontWeightExt.medium }),
  redFF1912Bold: font(AppColors.redFF19, 12, { fontWeight: '700' }),
  red334816Med: font(AppColors.red3348, 16, { fontWeight: FontWeightExt.medium }),
  red334811Med: font(AppColors.red3348, 11, { fontWeight: FontWeightExt.medium }),
  red334713: font(AppColors.red3347, 13),
  grey9914: font(AppColors.grey99, 14),
  grey9913: font(AppColors.grey99, 13),
  grey9912: font(AppColors.grey99, 12),
  grey9911: font(AppColors.grey99, 11),
  grey9910: font(AppColors.grey99, 10),
  grey9816: font(AppColors.grey98, 16),
  grey808012: font(AppColors.grey80, 12),
  grey808011: font(AppColors.grey80, 11),
  grey6614Height16: font(AppColors.grey66, 14, { lineHeight: 1.6 }),
  grey6613Height16: font(AppColors.grey66, 13, { lineHeight: 1.6 }),
  grey6613: font(AppColors.grey66, 13),
  grey6612: font(AppColors.grey66, 12),
  greyPingFangSC6610: font(AppColors.grey66, 10, { family: 'PingFang SC' }),
  grey6610: font(AppColors.grey66, 10),
  grey3330Bold: font(AppColors.grey33, 30, { fontWeight: '700' }),
  grey3316Med: font(AppColors.grey33, 16, { fontWeight: FontWeightExt.medium }),
  grey3316: font(AppColors.grey33, 16),
  grey3314Med: font(AppColors.grey33, 14, { fontWeight: FontWeightExt.medium }),
  grey3314: font(AppColors.grey33, 14),
  grey3313: font(AppColors.grey33, 13),
  grey3312: font(AppColors.grey33, 12),
  grey3310PingFangSC: font(AppColors.grey33, 10, { family: 'PingFang SC' }),
  greyHintBB14: font(AppColors.greyBB, 14),
  black1121Med: font(AppColors.black11, 21, { fontWeight: FontWeightExt.medium }),
  black1118Med: font(AppColors.black11, 18, { fontWeight: FontWeightExt.medium }),
  black1116BoldPingFangSC: font(AppColors.black11, 16, { fontWeight: '700', family: 'PingFang SC' }),
  black1116Med: font(AppColors.black11, 16, { fontWeight: FontWeightExt.medium }),
  black1116: font(AppColors.black11, 16),
  black1115Med: font(AppColors.black11, 15, { fontWeight: FontWeightExt.medium }),
  black1114Bold: font(AppColors.black11, 14, { fontWeight: '700' }),
  black1114Med: font(AppColors.black11, 14, { fontWeight: FontWeightExt.medium }),
  black1114: font(AppColors.black11, 14),
  black1113Med: font(AppColors.black11, 13, { fontWeight: FontWeightExt.medium }),
  black1118SemiBold: font(AppColors.black11, 18, { fontWeight: '600' }),
  black1113: font(AppColors.black11, 13),
  blackPingFangSC1112: font(AppColors.black11, 12, { family: 'PingFang SC' }),
  black1112: font(AppColors.black11, 12),
  black1111: font(AppColors.black11, 11),
  black12: font(AppColors.black, 12),
  white18Med: font(AppColors.white, 18, { fontWeight: FontWeightExt.medium }),
  white16Med: font(AppColors.white, 16, { fontWeight: FontWeightExt.medium }),
  white16: font(AppColors.white, 16),
  white13Med: font(AppColors.white, 13, { fontWeight: FontWeightExt.medium }),
  white13: font(AppColors.white, 13),
  white12: font(AppColors.white, 12),
  white11: font(AppColors.white, 11),
  white10: font(AppColors.white, 10),
  cyan24BDBD13Med: font(AppColors.cyan, 13, { fontWeight: FontWeightExt.medium }),
  theme16: font(AppColors.theme, 16),
  theme15Med: font(AppColors.theme, 15, { fontWeight: FontWeightExt.medium }),
  theme14: font(AppColors.theme, 14),
  theme13Med: font(AppColors.theme, 13, { fontWeight: FontWeightExt.medium }),
  theme13: font(AppColors.theme, 13),
  theme12: font(AppColors.theme, 12),
  theme10: font(AppColors.theme, 10),
};

/**
 * The app's text styles. A name consists of the colour, the size and other features: `grey6613Med` is medium text of
 * size 13 in #666666.
 */
export const AppTheme = Object.defineProperties(
  {},
  Object.fromEntries(Object.entries(STYLES).map(([name, get]) => [name, { get, enumerable: true }])),
) as { readonly [Name in keyof typeof STYLES]: TextStyle };
