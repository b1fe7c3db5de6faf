/*
 * Draws the agreement notice, the amount and the pay button. The amount arrives in fen and is
 * converted with `yuan` just for display; an amount of zero disables the button.
 */
import { Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { yuan } from '@/vesk_base/utils/money';
import { GradientBgButton } from '@/vesk_base/widgets/buttons/gradient_bg_button';
import { PriceText } from '@/vesk_base/widgets/price_text';

import { AppTheme } from '../../res/theme/app_theme';
import { openAgreement } from '../../utils/open_web_page';

/** The bar at the bottom of the checkout. */
export function PayAmountWidget({ fen, onPay }: { fen: number; onPay: () => void }) {
  // The inset is added to both the height and the bottom padding, so the content keeps its room:
  // with an inset of 34, the bar grows by 34 and so does the empty space below, leaving 100 - 16 -
  // 4 = 80 design units in between.
  const { bottom } = useSafeAreaInsets();
  return (
    <View style={[styles.bar, { height: w(100) + bottom, paddingBottom: w(4) + bottom }]}>
      <Text style={AppTheme.grey3313}>
        购买即代表您已阅读并同意
        <Text accessibilityRole="link" style={styles.link} onPress={() => openAgreement('隐私协议')}>
          《Terravo平台服务协议》
        </Text>
      </Text>
      <View style={styles.row}>
        <PriceText amount={yuan(fen)} sizes={[15, 24, 15]} style={AppTheme.redFF1918Med} />
        <GradientBgButton width={w(124)} height={w(44)} title="去付款" enabled={fen !== 0} onTap={onPay} />
      </View>
    </View>
  );
}

const styles = scaledStyles(() => ({
  bar: {
    justifyContent: 'space-between',
    paddingTop: w(16),
    paddingHorizontal: w(16),
    backgroundColor: AppColors.white,
  },
  link: { color: AppColors.orange },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
}));
