/*
 * Draws the common frame of the answer sheets: a white panel with rounded top corners, a title bar
 * and the content below it. Touches on the content are ignored while it arrives, but the bar lies
 * outside that guard, so the sheet can be closed at once.
 */
import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { scaledStyles, screen, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';

import { R } from '../../../res/r';
import { IconButton } from '../../../widgets/icon';
import { Arriving } from '../appear';

/** The largest share of the screen's height that a sheet may take. */
const MOST = 9 / 16;

interface Props {
  title: string;
  /** In design pixels. On a small screen the sheet is lower, and the content has to shrink. */
  height: number;
  close: () => void;
  children: ReactNode;
}

export function SheetFrame({ title, height, close, children }: Props) {
  // The inset is added to the height and again as padding, so it takes nothing from the content
  // until the cap applies. With a scale of 1, a height of 430 and an inset of 34 need 464, but a
  // screen 800 high allows 450, so the content loses 14.
  const { bottom } = useSafeAreaInsets();
  return (
    <View
      style={[
        styles.sheet,
        { height: Math.min(w(height) + bottom, screen.height * MOST), paddingBottom: bottom },
      ]}
    >
      <View style={styles.bar}>
        <Text accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
        <IconButton
          label="关闭"
          name={R.assetsImagesWorkerForemanIcChoseHouseClose}
          size={20}
          style={styles.close}
          onPress={() => close()}
        />
      </View>
      <Arriving style={styles.content}>{children}</Arriving>
    </View>
  );
}

/**
 * The close button is positioned absolutely so that it does not push the title off centre.
 */
const styles = scaledStyles(() => ({
  sheet: {
    overflow: 'hidden',
    borderTopLeftRadius: w(12),
    borderTopRightRadius: w(12),
    backgroundColor: AppColors.white,
  },
  content: { flex: 1 },
  bar: { height: w(49), alignItems: 'center', justifyContent: 'center' },
  title: { color: AppColors.black, fontSize: sp(16) },
  close: {
    position: 'absolute',
    right: w(6),
    width: w(40),
    height: w(40),
    alignItems: 'center',
    justifyContent: 'center',
  },
}));
