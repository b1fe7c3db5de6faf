/*
 * Shows an unread number as a red badge, or an empty box of the same height.
 */
import { Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';

/** The number of unread messages. Keeps its height if there are none. */
export function RedDotWidget({ count }: { count?: number | null }) {
  // Undefined, null, 0 and negative numbers all end here.
  if (!count || count < 0) return <View style={styles.none} />;
  // 9 gives a circle, 10 adds padding for a pill, and 100 is shown as 99+, while the accessibility
  // label keeps the exact number.
  return (
    <View accessibilityLabel={`${count}条未读`} style={[styles.dot, count > 9 && styles.pill]}>
      <Text style={styles.number}>{count > 99 ? '99+' : count}</Text>
    </View>
  );
}

const styles = scaledStyles(() => ({
  none: { height: w(16) },
  dot: {
    alignItems: 'center',
    justifyContent: 'center',
    minWidth: w(16),
    height: w(16),
    borderRadius: w(8),
    backgroundColor: '#FF3B30',
  },
  pill: { paddingHorizontal: w(4) },
  number: { color: AppColors.white, fontSize: sp(11), lineHeight: sp(16), fontWeight: FontWeightExt.medium },
}));
