/*
 * Lays out a checkout's product card: picture, name and properties beside the price of one piece,
 * then the quantity stepper, the amounts and the total. Everything is read from the view model,
 * and the stepper gets that same model. Amounts stay in fen until `yuan` formats them for display.
 */
import { Text, View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { yuan } from '@/vesk_base/utils/money';
import { NetworkImageUtil } from '@/vesk_base/utils/network_image';
import { PriceText } from '@/vesk_base/widgets/price_text';
import { MDivide } from '@/vesk_base/widgets/small_widgets';

import { AppTheme } from '../../res/theme/app_theme';
import { QuantityStepper } from './quantity_stepper';
import type { ShopTogetherViewModel } from './shop_together_view_model';

/** The product, its quantity and the resulting amount. */
export function ProductDisplayWidget({ model }: { model: ShopTogetherViewModel }) {
  // Read afresh on each render. This component does not subscribe to the model itself, so a new
  // quantity shows only once its parent renders it again.
  const { arg, num, total } = model;
  // Shows the calculation rather than its result: the price of one piece, then `X` and the
  // quantity, such as `X3` plus the unit name. Nothing is multiplied here; the sum at the bottom
  // is the model's `total`.
  const amountRow = (label: string, fen: number) => (
    <View style={styles.row}>
      <Text style={AppTheme.black1114}>{label}</Text>
      <Text style={AppTheme.black1114}>{`￥${yuan(fen)}X${num}${arg.unitName}`}</Text>
    </View>
  );
  // The deposit row is left out at zero. The test is an explicit comparison because a bare `0 &&`
  // would put the number 0 directly into a `View`, which React Native rejects outside a `Text`.
  return (
    <View style={styles.card}>
      <View style={styles.product}>
        <View style={styles.picture}>
          {NetworkImageUtil.loadNetworkImage(arg.imageUrl, { width: w(100), height: w(100), fit: 'cover' })}
        </View>
        <View style={styles.texts}>
          <Text numberOfLines={2} style={AppTheme.black1114Med}>
            {arg.name}
          </Text>
          {arg.properties.map(({ name, value }, index) => (
            <Text key={index} style={AppTheme.grey9912}>{`${name ?? ''}: ${value?.value ?? ''}`}</Text>
          ))}
        </View>
        <View style={styles.price}>
          <PriceText amount={yuan(arg.price)} sizes={[12, 16, 12]} style={AppTheme.black1116Med} />
          <Text style={AppTheme.grey9912}>{`共${num}件`}</Text>
        </View>
      </View>
      <View style={styles.row}>
        <Text style={AppTheme.black1114}>购买数量</Text>
        <QuantityStepper model={model} />
      </View>
      {amountRow('商品金额', arg.price)}
      {arg.deposit !== 0 && amountRow('押金', arg.deposit)}
      <MDivide color={AppColors.greyEE} />
      <View style={styles.total}>
        <Text style={AppTheme.black1114}>合计</Text>
        <Text style={AppTheme.redFF1918Med}>{`￥${yuan(total)}`}</Text>
      </View>
    </View>
  );
}

const styles = scaledStyles(() => ({
  card: { gap: w(16), padding: w(16), backgroundColor: AppColors.white },
  product: { flexDirection: 'row', alignItems: 'flex-start' },
  picture: { overflow: 'hidden', borderRadius: w(8) },
  // Shrinks beside a long price.
  texts: { width: w(150), flexShrink: 1, gap: w(4), marginLeft: w(12) },
  price: { flexGrow: 1, alignItems: 'flex-end', gap: w(4) },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  total: { flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end', gap: w(4) },
}));
