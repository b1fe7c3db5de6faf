import { Pressable, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { GradientBgButton } from '@/vesk_base/widgets/buttons/gradient_bg_button';

import { AppTheme } from '../../../res/theme/app_theme';

interface Props {
  goodsCount: number;
  onGoods: () => void;
  onConsult: () => void;
}

export const SpecialBottomBar = ({ goodsCount, onGoods, onConsult }: Props) => (
  <View style={[styles.bar, { paddingBottom: w(12) + useSafeAreaInsets().bottom }]}>
    <Pressable
      accessibilityRole="button"
      disabled={goodsCount <= 0}
      style={[styles.goods, goodsCount <= 0 && styles.disabled]}
      onPress={onGoods}
    >
      <Text style={AppTheme.grey3316Med}>商品({goodsCount})</Text>
    </Pressable>
    <GradientBgButton title="咨询客服" width={w(226)} height={w(44)} onTap={onConsult} />
  </View>
);

const styles = scaledStyles(() => ({
  bar: {
    flexDirection: 'row',
    justifyContent: 'center',
    gap: w(11),
    paddingTop: w(12),
    backgroundColor: AppColors.white,
  },
  goods: {
    alignItems: 'center',
    justifyContent: 'center',
    width: w(106),
    height: w(44),
    borderWidth: 0.8,
    borderColor: '#BEC6C6',
    borderRadius: w(6),
  },
  disabled: { opacity: 0.5 },
}));
