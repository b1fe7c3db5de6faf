import type { ReactNode } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';

/** The white strip at the foot of a page that holds its main button. */
export function BottomBar({ children }: { children: ReactNode }) {
  const { bottom } = useSafeAreaInsets();
  return <View style={[styles.bar, { paddingBottom: w(8) + bottom }]}>{children}</View>;
}

const styles = scaledStyles(() => ({
  bar: { paddingTop: w(8), paddingHorizontal: w(16), backgroundColor: AppColors.white },
}));
