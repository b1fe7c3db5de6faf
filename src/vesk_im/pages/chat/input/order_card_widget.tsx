import { ScrollView, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { GradientBgButton } from '@/vesk_base/widgets/buttons/gradient_bg_button';
import { TouchBtnWidget } from '@/vesk_base/widgets/buttons/touch_widgets';

import type { ChatOrderEntity } from '../../../entity/chat/chat_order_entity';
import { R } from '../../../res/r';
import { CardPicture } from '../../../widgets/cards/card_picture';
import { Amount, Deposit, goodsName, OrderStatus } from '../../../widgets/cards/order_parts';
import { useChat } from '../chat_scope';

/** The order with which the customer has opened the chat, and a button that sends it. */
export function OrderCardWidget({ entity }: { entity: ChatOrderEntity }) {
  const { model, actions } = useChat();
  return (
    <View style={styles.card}>
      <View style={styles.top}>
        <Text numberOfLines={1} style={styles.number}>
          订单编号：{entity.orderNo}
        </Text>
        <OrderStatus status={entity.orderStatus} name={entity.orderStatusName} />
        <TouchBtnWidget
          accessibilityLabel="关闭订单"
          image={R.libAssetsImIcClose}
          package="vesk_im"
          width={w(24)}
          height={w(24)}
          pressedColor="#777777"
          onTap={() => model.update({ curChatOrderEntity: null })}
        />
      </View>
      <Goods entity={entity} />
      <View style={styles.button}>
        <GradientBgButton
          title="发送订单"
          width={w(84)}
          height={w(32)}
          fontSize={sp(12)}
          onTap={() => actions.sendOrder(entity)}
        />
      </View>
    </View>
  );
}

function Goods({
  entity: { goodsInfoList, goodsAmount, depositAmount, goodsNum },
}: {
  entity: ChatOrderEntity;
}) {
  const goods = goodsInfoList ?? [];
  const [first] = goods;
  if (!first) return null;
  const price = <Amount yuan={goodsAmount} sizes={[11, 14, 11]} style={styles.price} />;
  if (goods.length === 1)
    return (
      <View style={styles.single}>
        <CardPicture url={first.img} size={56} radius={4} />
        <View style={[styles.wide, { gap: w((depositAmount ?? 0) > 0 ? 8 : 32) }]}>
          <Text numberOfLines={1} style={styles.name}>
            {goodsName(first, ' | ')}
          </Text>
          <Deposit yuan={depositAmount} />
          {price}
        </View>
      </View>
    );
  return (
    <View style={styles.several}>
      <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.cells}>
        {goods.map((it, index) => (
          <View key={index} style={styles.cell}>
            <CardPicture url={it.img} size={56} radius={4} />
            <Text numberOfLines={1} style={styles.name}>
              {goodsName(it, ' | ')}
            </Text>
          </View>
        ))}
      </ScrollView>
      <View style={styles.sum}>
        {price}
        <Deposit yuan={depositAmount} />
        <Text style={styles.count}>X{goodsNum}件</Text>
      </View>
    </View>
  );
}

const styles = scaledStyles(() => ({
  card: {
    marginHorizontal: w(16),
    marginBottom: w(16),
    paddingHorizontal: w(12),
    borderRadius: w(8),
    backgroundColor: AppColors.white,
  },
  top: { flexDirection: 'row', alignItems: 'center', gap: w(8), paddingVertical: w(8) },
  number: { flex: 1, color: AppColors.grey80, fontSize: sp(12) },
  wide: { flex: 1 },
  single: { flexDirection: 'row', alignItems: 'center', gap: w(12) },
  several: { height: w(80) },
  // The total covers the right end of the row. This padding lets the user scroll the last item out from under it.
  cells: { gap: w(12), paddingRight: w(96) },
  cell: { justifyContent: 'space-between', width: w(56) },
  sum: {
    position: 'absolute',
    top: 0,
    right: 0,
    bottom: 0,
    alignItems: 'flex-end',
    justifyContent: 'center',
    gap: w(2),
    paddingLeft: w(12),
    borderBottomLeftRadius: w(8),
    backgroundColor: '#FFFFFFF2',
  },
  name: { color: AppColors.black11, fontSize: sp(13) },
  price: { color: AppColors.black11, fontWeight: '600' },
  count: { color: AppColors.grey99, fontSize: sp(11) },
  button: {
    alignItems: 'center',
    marginTop: w(12),
    paddingVertical: w(8),
    borderTopWidth: w(0.5),
    borderTopColor: '#EBEBEB',
  },
}));
