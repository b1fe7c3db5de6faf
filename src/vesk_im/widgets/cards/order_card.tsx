import { LinearGradient } from 'expo-linear-gradient';
import { Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { ImageUtil } from '@/vesk_base/utils/image_util';

import type { CusMsgTemplateOrderEntity, TemplateAction } from '../../entity/chat/template_card_entities';
import { imContext } from '../../im_context';
import { R } from '../../res/r';
import { CardPicture } from './card_picture';
import { Amount, Deposit, goodsName, OrderStatus } from './order_parts';

interface Props {
  order: CusMsgTemplateOrderEntity;
  onClick: (action: TemplateAction) => void;
}

/** An order with its goods. The whole card can be tapped. */
export function OrderCard({ order, onClick }: Props) {
  const action = order.action?.isAvailable ? order.action : null;
  const open = () => action && onClick(action);
  return (
    <Pressable disabled={!action} style={styles.card} onPress={open}>
      <View style={styles.header}>
        <View style={StyleSheet.absoluteFill}>
          {ImageUtil.loadAssetImage(R.libAssetsImIcCusMsgOrderHeader, {
            width: '100%',
            height: '100%',
            fit: 'fill',
            package: 'vesk_im',
          })}
        </View>
        <Text numberOfLines={1} style={[styles.strong, styles.wide]}>
          {order.title}
        </Text>
        <OrderStatus status={order.orderStatus} name={order.orderStatusName} />
      </View>
      <View style={styles.goods}>
        <Goods order={order} onPress={action && open} />
      </View>
      {action && (
        <View style={styles.button}>
          <Text style={styles.strong}>{action.title}</Text>
        </View>
      )}
    </Pressable>
  );
}

interface GoodsProps extends Pick<Props, 'order'> {
  /** Opens the order, like a tap on the card. On iOS, the list would not scroll if the card handled its touches. */
  onPress: (() => void) | null;
}

function Goods({ order, onPress }: GoodsProps) {
  const { goodsNum, goodsAmount, depositAmount } = order;
  const goods = order.goodsInfoList ?? [];
  const [first] = goods;
  if (!first) return null;
  const price = <Amount yuan={goodsAmount} sizes={[14, 14, 12]} style={styles.price} />;
  if (goods.length === 1)
    return (
      <>
        <CardPicture url={first.imag} size={72} radius={8} />
        <View style={[styles.wide, { gap: w((depositAmount ?? 0) > 0 ? 4 : 8) }]}>
          <Text numberOfLines={1} style={styles.name}>
            {goodsName(first, '|')}
          </Text>
          <Text style={styles.count}>{goodsNum}件</Text>
          <Deposit yuan={depositAmount} />
          {price}
        </View>
      </>
    );
  return (
    <>
      <View style={styles.strip}>
        <ScrollView horizontal showsHorizontalScrollIndicator={false}>
          <Pressable
            accessible={false}
            tabIndex={-1}
            disabled={!onPress}
            style={styles.cells}
            onPress={onPress}
          >
            {goods.map((it, index) => (
              <View key={index} style={styles.cell}>
                <CardPicture url={it.imag} size={72} radius={8} />
                <Text numberOfLines={1} style={styles.name}>
                  {goodsName(it, '|')}
                </Text>
              </View>
            ))}
          </Pressable>
        </ScrollView>
        {goods.length > 2 && (
          <LinearGradient
            colors={['#FFFFFF00', '#E9E9E980']}
            start={{ x: 0, y: 0 }}
            end={{ x: 1, y: 0 }}
            style={styles.fade}
          />
        )}
      </View>
      <View style={styles.sum}>
        {price}
        <Deposit yuan={depositAmount} />
        <Text style={styles.count}>共{goodsNum}件</Text>
      </View>
    </>
  );
}

const styles = scaledStyles(() => ({
  card: {
    width: w(320),
    maxWidth: '100%',
    borderRadius: w(8),
    overflow: 'hidden',
    backgroundColor: AppColors.white,
  },
  header: { flexDirection: 'row', alignItems: 'center', gap: w(12), height: w(32), paddingHorizontal: w(12) },
  strong: { color: imContext.primaryColor, fontSize: sp(14), fontWeight: FontWeightExt.medium },
  wide: { flex: 1 },
  goods: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: w(12),
    paddingHorizontal: w(12),
    paddingVertical: w(16),
  },
  name: { color: AppColors.black11, fontSize: sp(12), lineHeight: sp(16), fontWeight: FontWeightExt.medium },
  count: { color: AppColors.grey99, fontSize: sp(12) },
  price: { color: '#E73900', fontWeight: '700' },
  strip: { flex: 1, height: w(92) },
  cells: { flexDirection: 'row', gap: w(8) },
  cell: { gap: w(4), width: w(72) },
  fade: { position: 'absolute', top: 0, right: 0, width: w(14), height: w(88), pointerEvents: 'none' },
  sum: { alignItems: 'flex-end', gap: w(2) },
  button: {
    alignItems: 'center',
    paddingVertical: w(12),
    borderTopWidth: 1,
    borderTopColor: AppColors.greyF7,
  },
}));
