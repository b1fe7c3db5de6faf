import { StyleSheet, Text, View } from 'react-native';

import { w } from '@/platform/screen';

import { AppTheme } from '../../res/theme/app_theme';
import { homeLayout } from './home_layout';

interface Props {
  title: string;
  subtitle?: string;
  top: number;
  bottom?: number;
}

export const HomeSectionTitle = ({ title, subtitle, top, bottom = 0 }: Props) => (
  <View style={[styles.row, { paddingHorizontal: homeLayout.margin, marginTop: top, marginBottom: bottom }]}>
    <Text accessibilityRole="header" style={AppTheme.black1118SemiBold}>
      {title}
    </Text>
    {subtitle && (
      <>
        <View style={[styles.separator, { height: w(12), marginHorizontal: w(8) }]} />
        <Text style={AppTheme.grey9912}>{subtitle}</Text>
      </>
    )}
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  separator: { width: 1, backgroundColor: '#CCCCCC' },
});
