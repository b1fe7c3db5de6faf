import { Text, View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';

import { AppTheme } from '../../res/theme/app_theme';
import { homeLayout } from './home_layout';

interface Props {
  title: string;
  subtitle?: string;
  top: number;
  bottom?: number;
}

export const HomeSectionTitle = ({ title, subtitle, top, bottom = 0 }: Props) => (
  <View style={[styles.row, { marginTop: top, marginBottom: bottom }]}>
    <Text accessibilityRole="header" style={AppTheme.black1118SemiBold}>
      {title}
    </Text>
    {subtitle && (
      <>
        <View style={styles.separator} />
        <Text style={AppTheme.grey9912}>{subtitle}</Text>
      </>
    )}
  </View>
);

const styles = scaledStyles(() => ({
  row: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: homeLayout.margin },
  separator: { width: 1, height: w(12), marginHorizontal: w(8), backgroundColor: AppColors.greyCC },
}));
