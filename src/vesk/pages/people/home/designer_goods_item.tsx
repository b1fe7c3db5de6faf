import { LinearGradient } from 'expo-linear-gradient';
import { Pressable, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { yuan } from '@/vesk_base/utils/money';
import { NetworkImageUtil, ofWidth } from '@/vesk_base/utils/network_image';
import { PriceText } from '@/vesk_base/widgets/price_text';

import type { ServiceInfo } from '../../../entity/people/designer_home_entities';
import { AppTheme } from '../../../res/theme/app_theme';
import { VeskText } from '../../../utils/vesk_text';

/** Gradient of the filled buttons on a user's home page. */
export const BUTTON_GRADIENT = {
  colors: ['#36D9CD', '#28C6C6'],
  start: { x: 0, y: 0 },
  end: { x: 1, y: 1 },
} as const;

export function DesignerGoodsItem({
  serviceInfo,
  onBuyTap,
}: {
  serviceInfo: ServiceInfo;
  onBuyTap: () => void;
}) {
  const { imageUrl, fullName, price, unitName, sales } = serviceInfo;
  return (
    <View style={styles.row}>
      <View style={styles.picture}>{NetworkImageUtil.loadNetworkImage(imageUrl, ofWidth(180))}</View>
      <View style={styles.texts}>
        <Text numberOfLines={1} style={AppTheme.black1114}>
          {fullName}
        </Text>
        <View style={styles.numbers}>
          <PriceText
            amount={yuan(price)}
            sizes={[11, 14, 10]}
            style={AppTheme.black1111}
            digits={VeskText.style(sp(14))}
          />
          <Text numberOfLines={1} style={[AppTheme.black1111, styles.unit]}>
            /{unitName}
          </Text>
          <Text numberOfLines={1} style={[AppTheme.grey9911, styles.sales]}>
            {sales ?? 0}人付款
          </Text>
        </View>
      </View>
      <Pressable accessibilityRole="button" hitSlop={w(8)} onPress={onBuyTap}>
        <LinearGradient {...BUTTON_GRADIENT} style={styles.button}>
          <Text style={AppTheme.white13Med}>去购买</Text>
        </LinearGradient>
      </Pressable>
    </View>
  );
}

const styles = scaledStyles(() => ({
  row: { flexDirection: 'row', alignItems: 'center', height: w(74), paddingHorizontal: w(16) },
  picture: { width: w(54), height: w(54), borderRadius: w(4), overflow: 'hidden' },
  texts: { flex: 1, gap: w(6), marginLeft: w(14), marginRight: w(20) },
  numbers: { flexDirection: 'row', alignItems: 'baseline' },
  unit: { flexShrink: 1, marginLeft: w(2) },
  // Takes the width that the price leaves.
  sales: { flex: 1, marginLeft: w(14) },
  button: { paddingHorizontal: w(10), paddingVertical: w(6), borderRadius: w(6) },
}));
