/*
 * Lays out a bar with two buttons of equal width, one outlined and one filled, and passes their
 * taps to the caller.
 */
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { CustomTextButton } from '@/vesk_base/widgets/buttons/custom_text_button';
import { GradientBgButton } from '@/vesk_base/widgets/buttons/gradient_bg_button';

export function ServiceButtons({
  onLearnMore,
  onReserve,
}: {
  onLearnMore: () => void;
  onReserve: () => void;
}) {
  // The inset is added to the regular padding of 12, so the buttons stay clear of the system's
  // area at the bottom edge and keep their spacing where the inset is 0.
  const { bottom } = useSafeAreaInsets();
  return (
    <View style={[styles.bar, { paddingBottom: w(12) + bottom }]}>
      <View style={[styles.half, styles.outline]}>
        <CustomTextButton
          text="深入了解服务"
          height={w(42.4)}
          fontSize={sp(16)}
          fontWeight={FontWeightExt.medium}
          color={AppColors.grey33}
          onTap={onLearnMore}
        />
      </View>
      <View style={styles.half}>
        <GradientBgButton title="预定施工服务" height={w(44)} onTap={onReserve} />
      </View>
    </View>
  );
}

/**
 * The outline adds 0.8 above and below the first button, so its height of 42.4 comes to 44, level
 * with the second.
 */
const styles = scaledStyles(() => ({
  bar: {
    flexDirection: 'row',
    gap: w(11),
    paddingTop: w(12),
    paddingHorizontal: w(16),
    backgroundColor: AppColors.white,
  },
  half: { flex: 1 },
  outline: { borderWidth: w(0.8), borderRadius: w(6), borderColor: AppColors.greyCC },
}));
