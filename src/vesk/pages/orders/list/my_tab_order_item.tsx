import { Pressable, Text, View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';

import type { MyTabOrderInfo } from '../../../entity/orders/my_tab_order_info';
import { AppTheme } from '../../../res/theme/app_theme';
import { AmountText } from '../parts/amount_text';
import { OrderGoods, OrderHeading } from '../parts/order_summary';
import { CountdownRow } from './countdown_row';
import { TabOrderCategoryEntity } from './tab_order_category_entity';
import type { TabOrderPageVM } from './tab_order_page_vm';

interface Props {
  model: TabOrderPageVM;
  order: MyTabOrderInfo;
  onTap: () => void;
  onCancel: () => void;
}

/** The card of an order, with buttons and a countdown while a payment is due. */
export function MyTabOrderItem({ model, order, onTap, onCancel }: Props) {
  const { isExpanded, canCancel, hasCountdown, amount, btnTitle } = new TabOrderCategoryEntity(order);
  const deadline = model.deadlineOf(order);
  return (
    // A screen reader reaches the card's buttons one by one, and the card itself through its heading.
    <Pressable testID="order" accessible={false} tabIndex={-1} style={styles.card} onPress={onTap}>
      <Pressable accessibilityRole="link" onPress={onTap}>
        <OrderHeading order={order} style={styles.heading} />
      </Pressable>
      <OrderGoods order={order} style={order.hasOneLine ? styles.single : styles.strip} onTap={onTap} />
      {isExpanded && (
        <View style={styles.bar}>
          <View style={styles.due}>
            {amount !== 0 && (
              <>
                <Text style={AppTheme.black1111}>待付</Text>
                <AmountText amount={amount.toFixed(2)} color="#E73900" />
              </>
            )}
          </View>
          {canCancel && (
            <Pressable accessibilityRole="button" style={[styles.button, styles.hollow]} onPress={onCancel}>
              <Text style={AppTheme.black1113}>取消订单</Text>
            </Pressable>
          )}
          {!!btnTitle && (
            <Pressable
              accessibilityRole="button"
              style={({ pressed }) => [styles.button, pressed ? styles.pressed : styles.filled]}
              onPress={() => model.go2Pay(order)}
            >
              <Text style={AppTheme.white13}>{btnTitle}</Text>
            </Pressable>
          )}
        </View>
      )}
      {hasCountdown && (
        <CountdownRow
          key={`${order.id} ${deadline}`}
          deadline={deadline}
          onExpired={() => void model.checkExpired(order)}
        />
      )}
    </Pressable>
  );
}

const styles = scaledStyles(() => ({
  card: { marginTop: w(10), backgroundColor: AppColors.white },
  heading: { height: w(48), backgroundColor: '#FBFBFB' },
  single: { height: w(104) },
  strip: { height: w(121) },
  bar: {
    height: w(66),
    flexDirection: 'row',
    alignItems: 'center',
    gap: w(12),
    marginHorizontal: w(16),
    borderTopWidth: 0.5,
    borderTopColor: AppColors.greyEE,
  },
  due: { flex: 1, gap: w(4) },
  button: {
    width: w(84),
    height: w(32),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: w(16),
  },
  hollow: { borderWidth: 1, borderColor: '#EBEBEB' },
  filled: { backgroundColor: AppColors.theme },
  pressed: { backgroundColor: '#2FAFAF' },
}));
