import type { ReactNode } from 'react';
import { Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { GradientBorderButton } from '@/vesk_base/widgets/buttons/gradient_border_button';
import type { OnTap } from '@/vesk_base/widgets/buttons/use_press';

import { AppTheme } from '../../../res/theme/app_theme';

/** A section of the dashboard: a title, a button beside it, and cards below. */
export const Section = ({
  title,
  action,
  children,
}: {
  title: string;
  action?: ReactNode;
  children: ReactNode;
}) => (
  <View style={styles.section}>
    <View style={styles.header}>
      <Text accessibilityRole="header" style={AppTheme.black1116Med}>
        {title}
      </Text>
      {action}
    </View>
    {children}
  </View>
);

export const SectionButton = ({ text, isGrey, onTap }: { text: string; isGrey?: boolean; onTap: OnTap }) => (
  <GradientBorderButton
    buttonText={text}
    textColor={isGrey ? AppColors.grey99 : AppColors.theme}
    textFont={sp(12)}
    width={w(88)}
    height={w(28)}
    gradient={isGrey ? [AppColors.greyCC, AppColors.greyCC] : undefined}
    onTap={onTap}
  />
);

const styles = scaledStyles(() => ({
  section: { paddingTop: w(12), paddingBottom: w(8), paddingHorizontal: w(16), gap: w(12) },
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
}));
