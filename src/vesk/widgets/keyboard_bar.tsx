import { Pressable, Text, View } from 'react-native';

import { keepFocus } from '@/platform/input/keep_focus';
import { keyboard } from '@/platform/input/keyboard';
import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { useBottomInset } from '@/vesk_base/widgets/input/use_bottom_inset';
import { useUnfocusWithKeyboard } from '@/vesk_base/widgets/input/use_unfocus_with_keyboard';

import { AppTheme } from '../res/theme/app_theme';

interface Props {
  height?: number;
  backgroundColor?: string;
}

/** Replaces a page's main button while a text field has the focus. */
export function KeyboardBar({ height = w(44), backgroundColor = AppColors.white }: Props) {
  useUnfocusWithKeyboard();
  // With a hardware keyboard, the bar is at the bottom of the screen and must not cover the home indicator.
  const paddingBottom = useBottomInset();
  return (
    <View
      {...keepFocus}
      style={[styles.bar, { height: height + paddingBottom, paddingBottom, backgroundColor }]}
    >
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
    flexDirection: 'row',
    justifyContent: 'space-between',
    borderTopWidth: 1,
    borderTopColor: AppColors.greyEE,
  },
  button: { justifyContent: 'center', paddingHorizontal: w(16) },
}));
