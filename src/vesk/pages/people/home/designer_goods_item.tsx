import { LinearGradient } from 'expo-linear-gradient';
import { Pressable, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { priceParts } from '@/vesk_base/utils/money';
import { NetworkImageUtil } from '@/vesk_base/utils/network_image';

import type { ServiceInfo } from '../../../entity/people/designer_home_entities';
import { AppTheme } from '../../../res/theme/app_theme';
import { VeskText } from '../../../utils/vesk_text';

/** Of the filled buttons of a home page. */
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
  const [whole, rest] = priceParts(price);
  return (
    <View style={styles.row}>
      <View style={styles.picture}>{NetworkImageUtil.loadNetworkImage(imageUrl)}</View>
      <View style={styles.texts}>
        <Text numberOfLines={1} style={AppTheme.black1114}>
          {fullName}
        </Text>
        <View style={styles.numbers}>
          <Text style={AppTheme.black1111}>￥</Text>
          <Text style={[VeskText.style(sp(14)), styles.amount]}>
            {whole}
            <Text style={VeskText.style(sp(10))}>.{rest}</Text>
          </Text>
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
  amount: { marginLeft: w(1.5), marginRight: w(2) },
  unit: { flexShrink: 1 },
  // It gets what the price leaves.
  sales: { flex: 1, marginLeft: w(14) },
  button: { paddingHorizontal: w(10), paddingVertical: w(6), borderRadius: w(6) },
}));
