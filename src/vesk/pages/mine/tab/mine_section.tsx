import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';

/** A title with a card below it. */
export const MineSection = ({ title, children }: { title: string; children: ReactNode }) => (
  <View style={sectionStyles.section}>
    <SectionTitle>{title}</SectionTitle>
    <View style={sectionStyles.card}>{children}</View>
  </View>
);

export const SectionTitle = ({ children }: { children: string }) => (
  <Text accessibilityRole="header" style={sectionStyles.title}>
    {children}
  </Text>
);

export const sectionStyles = scaledStyles(() => ({
  section: { gap: w(12), marginHorizontal: w(16) },
  title: { color: AppColors.black11, fontSize: sp(16), fontWeight: FontWeightExt.medium },
  card: {
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: AppColors.greyEE,
    borderRadius: w(12),
    backgroundColor: AppColors.white,
    boxShadow: [{ offsetX: 0, offsetY: w(2), blurRadius: w(8), color: '#0000000A' }],
  },
}));
