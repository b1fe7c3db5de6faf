import { Pressable, type StyleProp, Text, type ViewStyle } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';

import { AppTheme } from '../../res/theme/app_theme';

export const TRY_AGAIN = '加载失败，点击重试';

/** Stands in the place of a part of a page that has not come. */
export const TryAgain = ({ onRetry, style }: { onRetry: () => unknown; style?: StyleProp<ViewStyle> }) => (
  <Pressable accessibilityRole="button" style={[styles.place, style]} onPress={() => void onRetry()}>
    <Text style={AppTheme.grey9914}>{TRY_AGAIN}</Text>
  </Pressable>
);

const styles = scaledStyles(() => ({
  place: { alignItems: 'center', justifyContent: 'center', paddingVertical: w(24) },
}));
