import { Pressable, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { GradientBgButton } from '@/vesk_base/widgets/buttons/gradient_bg_button';

import { OrderStatus } from '../../../entity/orders/my_tab_order_info';
import type { OrderDetailEntity } from '../../../entity/orders/order_detail_entity';
import { AppTheme } from '../../../res/theme/app_theme';
import { AmountText } from '../parts/amount_text';

interface Props {
  order: OrderDetailEntity;
  onCancel: () => void;
  onPay: () => void;
}

/** The bar with the amount due, shown while the order needs a payment. */
export function BottomPayWidget({ order, onCancel, onPay }: Props) {
  const { bottom } = useSafeAreaInsets();
  const isUnpaid = order.orderStatus === OrderStatus.unpaid;
  const isOpen = isUnpaid || order.orderStatus === OrderStatus.underWay;
  if (!isOpen || (order.orderPayRecordVO?.amount ?? 0) <= 0) return null;
  return (
    <View style={[styles.bar, { height: w(56) + bottom }]}>
      {isUnpaid && !order.totalActualIncomeAmount && (
        <Pressable accessibilityRole="button" style={styles.cancel} onPress={onCancel}>
          <Text style={AppTheme.black1113}>取消订单</Text>
        </Pressable>
      )}
      <View style={styles.pay}>
        <View style={styles.due}>
          <Text style={AppTheme.grey3312}>待付</Text>
          <AmountText amount={order.getNeedPayMoney()} color="#FF2E43" />
        </View>
        <GradientBgButton title="去支付" width={w(88)} height={w(36)} fontSize={sp(14)} onTap={onPay} />
      </View>
    </View>
  );
}

const styles = scaledStyles(() => ({
  bar: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    paddingTop: w(12),
    paddingHorizontal: w(16),
    borderTopWidth: 0.5,
    borderTopColor: '#EBEBEB',
    backgroundColor: AppColors.white,
  },
  cancel: {
    width: w(84),
    height: w(32),
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: '#EBEBEB',
    borderRadius: w(8),
  },
  pay: { flexDirection: 'row', alignItems: 'center', gap: w(8), marginLeft: 'auto' },
  due: { flexDirection: 'row', alignItems: 'center', gap: w(4) },
}));
