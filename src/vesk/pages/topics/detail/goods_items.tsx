import { LinearGradient } from 'expo-linear-gradient';
import { Pressable, Text, type TextStyle, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { fontFamily } from '@/vesk_base/res/fonts';
import { priceParts } from '@/vesk_base/utils/money';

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
        sign={AppTheme.greyPingFangSC6610}
        whole={digits(AppColors.grey66, 14)}
        rest={digits(AppColors.grey66, 10)}
        slash={AppTheme.grey6612}
        unit={AppTheme.greyPingFangSC6610}
      />
    </View>
  </Pressable>
);

/** A product in the drawer. */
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
        sign={AppTheme.black1114Bold}
        whole={digits(AppColors.black11, 18)}
        rest={digits(AppColors.black11, 14)}
        slash={AppTheme.blackPingFangSC1112}
        unit={AppTheme.black1112}
      />
    </View>
  </Pressable>
);

const digits = (color: string, size: number) => ({
  color,
  fontSize: sp(size),
  letterSpacing: w(0.5),
  fontFamily: fontFamily('TRVFont'),
});

type PriceLook = Record<'sign' | 'whole' | 'rest' | 'slash' | 'unit', TextStyle>;

function Price({ entity: { price, unitName }, ...look }: { entity: SpecialStoreEntity } & PriceLook) {
  const [whole, rest] = priceParts(price);
  return (
    <Text numberOfLines={1} style={look.sign}>
      ￥<Text style={look.whole}>{whole}</Text>
      <Text style={look.rest}>.{rest}</Text>
      {!!unitName && (
        <Text style={[styles.plain, look.slash]}>
          /<Text style={look.unit}>{unitName}</Text>
        </Text>
      )}
    </Text>
  );
}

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
  plain: { fontWeight: '400' },
}));
