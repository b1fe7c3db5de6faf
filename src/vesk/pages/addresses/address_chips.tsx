import { LinearGradient } from 'expo-linear-gradient';
import { Text, View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';

import { AppTheme } from '../../res/theme/app_theme';

export const DefaultBadge = () => (
  <LinearGradient
    colors={['#53D5CC', AppColors.theme]}
    start={{ x: 0, y: 0 }}
    end={{ x: 1, y: 0 }}
    style={styles.chip}
  >
    <Text style={AppTheme.white10}>默认</Text>
  </LinearGradient>
);

export const TagChip = ({ text }: { text: string }) => (
  <View style={[styles.chip, styles.tag]}>
    <Text style={AppTheme.theme10}>{text}</Text>
  </View>
);

const styles = scaledStyles(() => ({
  chip: {
    minWidth: w(28),
    height: w(16),
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: w(4),
    borderRadius: w(3),
  },
  tag: { borderWidth: 0.5, borderColor: AppColors.theme, backgroundColor: '#E8FAFA' },
}));
