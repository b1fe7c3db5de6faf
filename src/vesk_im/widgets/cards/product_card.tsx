import { LinearGradient } from 'expo-linear-gradient';
import { Pressable, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { fontFamily } from '@/vesk_base/res/fonts';
import { yuan } from '@/vesk_base/utils/money';

import { TextUtils } from '@/vesk_base/utils/text_utils';
import { PriceText } from '@/vesk_base/widgets/price_text';
import type { CusMsgTemplateProductEntity, TemplateAction } from '../../entity/chat/template_card_entities';
import { CardPicture } from './card_picture';

/** Adds the deposit to a price, and converts both from fen to yuan. Empty if the price is not a number. */
function getShowPrice(price: string | null, deposit: string | null = null) {
  const fen = TextUtils.getIntByStr(price);
  return fen === null ? '' : yuan(fen + (TextUtils.getIntByStr(deposit) ?? 0));
}

interface Props {
  product: CusMsgTemplateProductEntity;
  onClick: (action: TemplateAction | null) => void;
}

/** A product in the messages of a live room. */
export function ProductCard({ product, onClick }: Props) {
  const { title, imageUrl, spuName, skuName, price, deposit } = product;
  const amount = getShowPrice(price, deposit);
  return (
    <Pressable accessibilityRole="button" style={styles.card} onPress={() => onClick(product.action)}>
      <Text style={styles.title}>{title}</Text>
      <View style={styles.goods}>
        <CardPicture url={imageUrl} size={48} radius={4} />
        <View style={styles.texts}>
          <Text numberOfLines={1} style={styles.name}>
            {[spuName, skuName].filter(Boolean).join(' | ')}
          </Text>
          <View style={styles.prices}>
            {!!amount && (
              <PriceText amount={amount} sizes={[10, 16, 10]} style={styles.price} digits={styles.digits} />
            )}
            {!!TextUtils.getIntByStr(deposit) && (
              <Text numberOfLines={1} style={styles.deposit}>
                (含押金: ￥{getShowPrice(deposit)})
              </Text>
            )}
          </View>
        </View>
      </View>
      <LinearGradient colors={['#1CBFCA29', '#19C7D400']} style={styles.glow} />
    </Pressable>
  );
}

const styles = scaledStyles(() => ({
  card: { width: w(224), padding: w(6), borderRadius: w(6), backgroundColor: AppColors.white },
  title: { color: '#13BBBB', fontSize: sp(11) },
  goods: { flexDirection: 'row', alignItems: 'flex-start', gap: w(6), marginTop: w(11) },
  texts: { flex: 1, gap: w(14) },
  name: { color: AppColors.black11, fontSize: sp(12) },
  prices: { flexDirection: 'row', alignItems: 'center', gap: w(4) },
  price: { marginRight: w(3.5), color: '#FF3B30' },
  digits: { fontFamily: fontFamily('TRVFont') },
  deposit: { flex: 1, color: AppColors.grey80, fontSize: sp(11) },
  glow: {
    position: 'absolute',
    top: w(1),
    left: w(1),
    right: w(1),
    height: w(26),
    borderTopLeftRadius: w(5.5),
    borderTopRightRadius: w(5.5),
    pointerEvents: 'none',
  },
}));
