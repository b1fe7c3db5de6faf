import { useEffect } from 'react';
import { Pressable, Text, View } from 'react-native';

import { keepFocus } from '@/platform/input/keep_focus';
import { keyboard } from '@/platform/input/keyboard';
import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';

import { AppTheme } from '../../../res/theme/app_theme';

/** Milliseconds; one keyboard may give way to another. */
const SETTLING = 100;

/** Stands in the place of the save button while a field has the focus. */
export function KeyboardBar() {
  // Android's back key closes the keyboard and leaves the focus where it is.
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const stop = keyboard.listen(() => {
      clearTimeout(timer);
      timer = setTimeout(() => keyboard.height === 0 && keyboard.dismiss(), SETTLING);
    });
    return () => {
      stop();
      clearTimeout(timer);
    };
  }, []);

  return (
    <View {...keepFocus} style={styles.bar}>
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
