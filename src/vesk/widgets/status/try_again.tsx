import { Pressable, type StyleProp, Text, type ViewStyle } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { BusySpinner } from '@/vesk_base/widgets/buttons/busy_spinner';
import { type OnTap, usePress, working } from '@/vesk_base/widgets/buttons/use_press';

import { AppTheme } from '../../res/theme/app_theme';

export const TRY_AGAIN = '加载失败，点击重试';

/** Replaces a part of a page that has failed to load. */
export function TryAgain({ onRetry, style }: { onRetry: OnTap; style?: StyleProp<ViewStyle> }) {
  const { isWorking, tap } = usePress(onRetry);
  return (
    <Pressable accessibilityRole="button" {...working(isWorking)} style={[styles.place, style]} onPress={tap}>
      <Text style={[AppTheme.grey9914, isWorking && styles.hidden]}>{TRY_AGAIN}</Text>
      {isWorking && <BusySpinner size={w(20)} color={AppColors.grey99} />}
    </Pressable>
  );
}

const styles = scaledStyles(() => ({
  place: { alignItems: 'center', justifyContent: 'center', paddingVertical: w(24) },
  hidden: { opacity: 0 },
}));
