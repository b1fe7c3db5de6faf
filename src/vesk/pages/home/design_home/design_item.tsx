import { Pressable, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { NetworkImageUtil, ofWidth } from '@/vesk_base/utils/network_image';
import { PriceText } from '@/vesk_base/widgets/price_text';

import type { DesignInfo } from '../../../entity/home/design_info';
import { AppTheme } from '../../../res/theme/app_theme';
import { VeskText } from '../../../utils/vesk_text';

interface Props {
  /** Index in the two-column grid. */
  index: number;
  info: DesignInfo;
  onTap: () => void;
}

export function DesignItem({ index, info, onTap }: Props) {
  const { imageUrl, name, price, unitName } = info;
  const isLeft = index % 2 === 0;

  return (
    <View style={isLeft ? styles.left : styles.right}>
      <Pressable
        accessibilityRole="button"
        style={({ pressed }) => [styles.card, pressed && styles.pressed]}
        onPress={onTap}
      >
        <View style={styles.picture}>{NetworkImageUtil.loadNetworkImage(imageUrl, ofWidth(600))}</View>
        <Text numberOfLines={2} style={[AppTheme.grey3313, styles.name]}>
          {name ?? ''}
        </Text>
        <PriceText
          numberOfLines={1}
          amount={Math.round((price ?? 0) / 100).toFixed(2)}
          sizes={[12, 18, 12]}
          style={styles.price}
        >
          /{unitName}
        </PriceText>
      </Pressable>
    </View>
  );
}

const styles = scaledStyles(() => ({
  left: { paddingLeft: w(12), paddingRight: w(4), paddingBottom: w(8) },
  right: { paddingLeft: w(4), paddingRight: w(12), paddingBottom: w(8) },
  card: { overflow: 'hidden', borderRadius: w(8), backgroundColor: AppColors.white },
  pressed: { opacity: 0.7 },
  picture: { aspectRatio: 1 },
  name: { height: w(36), lineHeight: w(18), margin: w(8), marginBottom: 0 },
  price: {
    ...VeskText.style(sp(12), { color: AppColors.red3347, fontWeight: FontWeightExt.medium }),
    margin: w(8),
    marginTop: w(4),
    lineHeight: w(22),
  },
}));
