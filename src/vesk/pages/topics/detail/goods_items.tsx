import { LinearGradient } from 'expo-linear-gradient';
import type { ComponentProps } from 'react';
import { Pressable, Text, type TextStyle, View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { fontFamily } from '@/vesk_base/res/fonts';
import { yuan } from '@/vesk_base/utils/money';
import { PriceText } from '@/vesk_base/widgets/price_text';

import type { SpecialStoreEntity } from '../../../entity/topics/design_entities';
import { AppTheme } from '../../../res/theme/app_theme';
import { topicPicture } from '../topic_picture';

export const BOTTOM_STORE_ITEM_HEIGHT = 112;

interface Props {
  entity: SpecialStoreEntity;
  onTap: () => void;
}

/** A product in the row of a topic's page. */
export const StoreItemWidget = ({ entity, onTap }: Props) => (
  <Pressable accessibilityRole="button" style={styles.card} onPress={onTap}>
    <View style={styles.smallPicture}>{topicPicture(entity.imageUrl, w(56), w(56), 200)}</View>
    <View style={styles.cardTexts}>
      <Text numberOfLines={2} style={[AppTheme.grey6613, styles.cardName]}>
        {entity.name}
      </Text>
      <Price
        entity={entity}
        sizes={[10, 14, 10]}
        sign={AppTheme.greyPingFangSC6610}
        slash={AppTheme.grey6612}
        unit={AppTheme.greyPingFangSC6610}
      />
    </View>
  </Pressable>
);

/** A product in the drawer of goods, `BottomStorePage`. */
export const BottomStoreItem = ({ entity, onTap }: Props) => (
  <Pressable accessibilityRole="button" style={styles.row} onPress={onTap}>
    <View style={styles.picture}>
      {topicPicture(entity.imageUrl, w(96), w(96), 300)}
      {entity.newProduct && (
        <LinearGradient
          colors={['#FFA680', '#FF6842']}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 0 }}
          style={styles.badge}
        >
          <Text style={AppTheme.white11}>上新</Text>
        </LinearGradient>
      )}
    </View>
    <View style={styles.rowTexts}>
      <Text numberOfLines={2} style={AppTheme.black1114}>
        {entity.name}
      </Text>
      <Text style={[AppTheme.grey9913, styles.sales]}>{entity.getSales()}人付款</Text>
      <Price
        entity={entity}
        sizes={[14, 18, 14]}
        sign={AppTheme.black1114Bold}
        slash={AppTheme.blackPingFangSC1112}
        unit={AppTheme.black1112}
      />
    </View>
  </Pressable>
);

interface PriceProps extends Pick<ComponentProps<typeof PriceText>, 'sizes'> {
  entity: SpecialStoreEntity;
  sign: TextStyle;
  slash: TextStyle;
  unit: TextStyle;
}

const Price = ({ entity: { price, unitName }, sizes, sign, slash, unit }: PriceProps) => (
  <PriceText numberOfLines={1} amount={yuan(price)} sizes={sizes} style={sign} digits={styles.digits}>
    {!!unitName && (
      <Text style={[styles.plain, slash]}>
        /<Text style={unit}>{unitName}</Text>
      </Text>
    )}
  </PriceText>
);

const styles = scaledStyles(() => ({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: w(10),
    width: w(224),
    height: w(80),
    marginRight: w(12),
    paddingLeft: w(12),
    borderWidth: 0.5,
    borderColor: '#F0F0F0ED',
    borderRadius: w(6),
    backgroundColor: '#F5F6F6',
  },
  smallPicture: { borderRadius: w(4), overflow: 'hidden' },
  cardTexts: { width: w(134), height: w(56), justifyContent: 'space-between' },
  cardName: { flexShrink: 1, lineHeight: w(17) },
  row: {
    flexDirection: 'row',
    gap: w(12),
    height: w(BOTTOM_STORE_ITEM_HEIGHT),
    paddingTop: w(16),
    paddingHorizontal: w(16),
  },
  picture: { borderRadius: w(8), overflow: 'hidden' },
  badge: {
    position: 'absolute',
    alignItems: 'center',
    justifyContent: 'center',
    width: w(36),
    height: w(18),
    borderBottomRightRadius: w(8),
  },
  rowTexts: { flex: 1 },
  sales: { flex: 1, marginTop: w(2) },
  digits: { fontFamily: fontFamily('TRVFont'), fontWeight: '400', letterSpacing: w(0.5) },
  plain: { fontWeight: '400' },
}));
