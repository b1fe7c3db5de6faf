import { Pressable, Text, View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';

import type { MyTabOrderInfo } from '../../../entity/orders/my_tab_order_info';
import { AppTheme } from '../../../res/theme/app_theme';
import { OrderGoods, OrderHeading } from '../parts/order_summary';
import { rowHeightOf } from './picker_heights';

interface Props {
  orderInfo: MyTabOrderInfo;
  showTopLine: boolean;
  sendOrderPress: () => void;
  /** Called for a tap anywhere except on the button. */
  onTap: () => void;
}

export const SendOrderItem = ({ orderInfo, showTopLine, sendOrderPress, onTap }: Props) => (
  <Pressable
    testID="order to send"
    accessible={false}
    tabIndex={-1}
    style={{ height: w(rowHeightOf(orderInfo)) }}
    onPress={onTap}
  >
    <OrderHeading order={orderInfo} style={styles.heading} />
    <OrderGoods order={orderInfo} style={styles.goods} onTap={onTap} />
    <Pressable accessibilityRole="button" style={styles.button} onPress={sendOrderPress}>
      <Text style={AppTheme.theme13}>发送订单</Text>
    </Pressable>
    {showTopLine && <View style={styles.line} />}
  </Pressable>
);

const styles = scaledStyles(() => ({
  heading: { height: w(48) },
  goods: { flex: 1 },
  button: {
    width: w(76),
    height: w(32),
    alignSelf: 'flex-end',
    alignItems: 'center',
    justifyContent: 'center',
    marginTop: w(9),
    marginRight: w(16),
    marginBottom: w(16),
    borderWidth: 1,
    borderColor: AppColors.theme,
    borderRadius: w(8),
  },
  line: {
    position: 'absolute',
    left: w(16),
    right: w(16),
    top: 0,
    height: 0.5,
    backgroundColor: '#EBEBEB',
  },
}));
