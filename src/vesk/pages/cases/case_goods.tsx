/*
 * Shows the goods of a case as a row of cards that scrolls sideways. Each entry of
 * `model.merchandiseList` becomes one card, and a tap passes its id to `openCaseGoods` together
 * with the case it was found in. Missing sales appear as 0 and a missing price as 0.00.
 */
import { Pressable, ScrollView, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { ScaleType } from '@/vesk_base/utils/image_util';
import { NetworkImageUtil } from '@/vesk_base/utils/network_image';
import { PriceText } from '@/vesk_base/widgets/price_text';

import { AppTheme } from '../../res/theme/app_theme';
import type { CasePictureDetailsViewModel } from './case_picture_details_view_model';
import { openCaseGoods } from './open_case_goods';

/** The products that were used in a case. */
export function CaseGoods({ model }: { model: CasePictureDetailsViewModel }) {
  // The case and its `braskId` are read from the model when a card is tapped, not when it is
  // drawn.
  const open = (id: number) =>
    openCaseGoods(id, model.caseId, model.caseDetailsEntity.braskId, { appBar: false });
  // An entry without an id gets its position as its key, such as `at 2` for the third card, so
  // that React can still tell the cards apart. A tap on such a card does nothing. The test is
  // against null, so an id of 0 would still open.
  return (
    <>
      <Text accessibilityRole="header" style={[AppTheme.black1116Med, styles.title]}>
        商品
      </Text>
      <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.cards}>
        {model.merchandiseList.map(({ id, imageUrl, name, sales, convertedPrice, unitName }, index) => (
          <Pressable
            key={id ?? `at ${index}`}
            accessibilityRole="button"
            style={styles.card}
            onPress={() => id !== null && open(id)}
          >
            <View style={styles.picture}>
              {NetworkImageUtil.loadNetworkImage(imageUrl, {
                useOriginImg: false,
                scaleType: ScaleType.scaleByWidth,
                targetWidth: 300,
              })}
            </View>
            <View style={styles.texts}>
              <Text numberOfLines={2} style={styles.name}>
                {name}
              </Text>
              <Text numberOfLines={1} style={styles.sales}>{`${sales ?? 0}人付款`}</Text>
              <PriceText
                numberOfLines={1}
                amount={convertedPrice ?? '0.00'}
                sizes={[10, 14, 14]}
                style={styles.price}
              >
                <Text style={styles.unit}>/{unitName}</Text>
              </PriceText>
            </View>
          </Pressable>
        ))}
      </ScrollView>
    </>
  );
}

/**
 * A card is 91 high with a padding of 8 on each side, which leaves exactly 75 for the square
 * picture. The auto margin under `name` takes up the free height, so sales and price stay at the
 * foot of the card whether the name fills one line or two.
 */
const styles = scaledStyles(() => ({
  title: { marginTop: w(20), marginLeft: w(16) },
  cards: { gap: w(12), paddingTop: w(16), paddingBottom: w(20), paddingHorizontal: w(16) },
  card: {
    flexDirection: 'row',
    gap: w(10),
    width: w(230),
    height: w(91),
    padding: w(8),
    borderRadius: w(6),
    backgroundColor: '#F5F6F6',
  },
  picture: { width: w(75), height: w(75), overflow: 'hidden', borderRadius: w(5) },
  texts: { flex: 1 },
  name: { marginBottom: 'auto', fontSize: sp(12), lineHeight: sp(17), color: AppColors.grey66 },
  sales: { fontSize: sp(11), lineHeight: sp(16), color: AppColors.grey99 },
  price: { lineHeight: sp(18), color: AppColors.grey66 },
  unit: { fontSize: sp(11) },
}));
