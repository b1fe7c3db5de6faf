import { Pressable, Text, View, type ViewStyle } from 'react-native';

import { keepFocus } from '@/platform/input/keep_focus';
import { keyboard } from '@/platform/input/keyboard';
import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { useUnfocusWithKeyboard } from '@/vesk_base/widgets/input/use_unfocus_with_keyboard';

import { AppTheme } from '../res/theme/app_theme';

/** Stands in the place of a page's main button while a field has the focus. */
export function KeyboardBar({ style }: { style?: ViewStyle }) {
  useUnfocusWithKeyboard();
  return (
    <View {...keepFocus} style={[styles.bar, style]}>
      <Pressable accessibilityRole="button" style={styles.button} onPress={() => keyboard.dismiss()}>
        <Text style={AppTheme.grey9914}>取消</Text>
      </Pressable>
      <Pressable accessibilityRole="button" style={styles.button} onPress={() => keyboard.dismiss()}>
        <Text style={AppTheme.theme14}>完成</Text>
      </Pressable>
    </View>
  );
}

const styles = scaledStyles(() => ({
  bar: {
    height: w(44),
    flexDirection: 'row',
    justifyContent: 'space-between',
    borderTopWidth: 1,
    borderTopColor: AppColors.greyEE,
    backgroundColor: AppColors.white,
  },
  button: { justifyContent: 'center', paddingHorizontal: w(16) },
}));
