import { LinearGradient } from 'expo-linear-gradient';
import { Pressable, ScrollView, type StyleProp, Text, View, type ViewStyle } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { ScaleType } from '@/vesk_base/utils/image_util';
import { NetworkImageUtil } from '@/vesk_base/utils/network_image';

import {
  type MyTabOrderInfo,
  ORDER_STATUS_NAMES,
  type OrderDetailVOS,
  OrderStatus,
} from '../../../entity/orders/my_tab_order_info';
import { AppTheme } from '../../../res/theme/app_theme';
import { AmountText } from './amount_text';

const STATUS_COLORS: Partial<Record<number, string>> = {
  [OrderStatus.unpaid]: AppColors.orange,
  [OrderStatus.underWay]: AppColors.orange,
  [OrderStatus.completed]: AppColors.theme,
  [OrderStatus.cancelled]: AppColors.grey80,
};

interface Props {
  order: MyTabOrderInfo;
  style: StyleProp<ViewStyle>;
}

/** The number of an order and its status. */
export function OrderHeading({ order: { orderNo, orderStatus }, style }: Props) {
  const status = orderStatus ?? OrderStatus.all;
  return (
    <View style={[styles.heading, style]}>
      <Text numberOfLines={1} style={styles.number}>
        订单编号: {orderNo}
      </Text>
      <Text style={[styles.status, { color: STATUS_COLORS[status] }]}>{ORDER_STATUS_NAMES[status]}</Text>
    </View>
  );
}

/** The goods of an order and their price. `onTap` is for the row of pictures, whose taps do not reach the card. */
export function OrderGoods({ order, style, onTap }: Props & { onTap: () => void }) {
  const lines = order.orderDetailVOS ?? [];
  const deposit = order.depositTotalAmount ?? 0;
  return (
    <View style={[styles.goods, style]}>
      {order.hasOneLine ? (
        <View style={styles.single}>
          <GoodsPicture url={lines[0]?.imageUrl} />
          <Text numberOfLines={2} style={styles.name}>
            {lines[0]?.fullName}
          </Text>
        </View>
      ) : (
        <Strip key={order.id} lines={lines} onTap={onTap} />
      )}
      <View style={styles.amounts}>
        <AmountText amount={order.totalAmount?.toFixed(2)} color={AppColors.black} />
        {lines.length > 1 && <Text style={AppTheme.grey808011}>x{lines.length}件</Text>}
        {deposit > 0 && <Text style={AppTheme.grey808011}>押金：￥{deposit.toFixed(2)}</Text>}
      </View>
    </View>
  );
}

export const GoodsPicture = ({ url }: { url: string | null | undefined }) => (
  <View style={styles.picture}>
    {NetworkImageUtil.loadNetworkImage(url, {
      width: w(72),
      height: w(72),
      fit: 'cover',
      useOriginImg: false,
      scaleType: ScaleType.scaleByWidth,
      targetWidth: 360,
    })}
  </View>
);

/** This many pictures fit into the row without scrolling. */
const IN_SIGHT = 3;

const Strip = ({ lines, onTap }: { lines: OrderDetailVOS[]; onTap: () => void }) => (
  // In browsers, a swipe over the pictures would otherwise switch the page's tabs instead of scrolling.
  <View style={styles.strip} onTouchMove={event => lines.length > IN_SIGHT && event.stopPropagation()}>
    <ScrollView
      horizontal
      alwaysBounceHorizontal={false}
      showsHorizontalScrollIndicator={false}
      style={styles.list}
    >
      <Pressable accessible={false} tabIndex={-1} style={styles.tiles} onPress={onTap}>
        {lines.map(({ imageUrl, name }, index) => (
          <View key={index} style={styles.tile}>
            <GoodsPicture url={imageUrl} />
            <Text numberOfLines={1} style={styles.tileName}>
              {name}
            </Text>
          </View>
        ))}
      </Pressable>
    </ScrollView>
    <LinearGradient
      colors={['#FFFFFF00', AppColors.white]}
      start={{ x: 0, y: 0 }}
      end={{ x: 1, y: 0 }}
      style={styles.fade}
    />
  </View>
);

const styles = scaledStyles(() => ({
  heading: { flexDirection: 'row', alignItems: 'center', gap: w(8), paddingHorizontal: w(16) },
  number: { ...AppTheme.grey808012, flex: 1 },
  status: { fontSize: sp(12), fontWeight: '600' },
  goods: { flexDirection: 'row', alignItems: 'center', gap: w(8), paddingHorizontal: w(16) },
  single: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: w(8) },
  picture: { width: w(72), height: w(72), borderRadius: w(8), overflow: 'hidden' },
  name: {
    flex: 1,
    maxWidth: w(156),
    color: AppColors.black,
    fontSize: sp(13),
    fontWeight: '700',
    lineHeight: sp(17),
  },
  strip: { flex: 1, maxWidth: w(272) },
  // A `ScrollView` has `flexGrow: 1` by default, and on phones that would stretch the row to the largest height.
  list: { flexGrow: 0 },
  tiles: { flexDirection: 'row', gap: w(8), paddingRight: w(16) },
  tile: { width: w(72), gap: w(4) },
  tileName: {
    color: AppColors.black,
    fontSize: sp(11),
    fontWeight: '700',
    lineHeight: sp(15),
    textAlign: 'center',
  },
  fade: { position: 'absolute', top: 0, right: 0, bottom: 0, width: w(16), pointerEvents: 'none' },
  amounts: { marginLeft: 'auto', alignItems: 'flex-end', gap: w(4) },
}));
