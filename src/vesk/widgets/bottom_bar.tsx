import type { ReactNode } from 'react';
import { View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { useBottomInset } from '@/vesk_base/widgets/input/use_bottom_inset';

/** The white bar at the bottom of a page that contains its main button. */
export function BottomBar({ children }: { children: ReactNode }) {
  const bottom = useBottomInset();
  return <View style={[styles.bar, { paddingBottom: w(8) + bottom }]}>{children}</View>;
}

const styles = scaledStyles(() => ({
  bar: { paddingTop: w(8), paddingHorizontal: w(16), backgroundColor: AppColors.white },
}));
