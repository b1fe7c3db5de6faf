import { Pressable, StyleSheet, Text, View } from 'react-native';

import { ExposureDetector } from '@/exposure/exposure_detector';
import { measureAgain } from '@/exposure/exposure_detector_controller';
import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { ScaleType } from '@/vesk_base/utils/image_util';
import { yuan } from '@/vesk_base/utils/money';
import { NetworkImageUtil } from '@/vesk_base/utils/network_image';
import { PriceText } from '@/vesk_base/widgets/price_text';
import { SideScrollView } from '@/vesk_base/widgets/side_scroll_view';

import type { ProductRecommendsListEntity } from '../../entity/home/product_recommends_list_entity';
import { AppTheme } from '../../res/theme/app_theme';
import { openProductPage } from '../../utils/open_product_page';
import { VeskText } from '../../utils/vesk_text';
import { DataExposure, indexLocationClick, indexLocationPageView } from './home_analytics';
import { homeLayout } from './home_layout';
import { HomeSectionTitle } from './home_section_title';

const KINDS: Record<number, string | undefined> = { 1: '设计', 2: '工人', 3: '材料' };

const place = ({ homeTypeId, fullName }: ProductRecommendsListEntity, index: number) => ({
  businessType: KINDS[homeTypeId ?? 0] ?? '-',
  homePageName: '猜你想找',
  position: String(index + 1),
  flowName: fullName ?? '',
});

function open(product: ProductRecommendsListEntity, index: number) {
  indexLocationClick(DataExposure.HomeProduct, {
    ...place(product, index),
    goodsId: product.getId,
    goodsName: product.fullName ?? '',
  });
  openProductPage(product.getId);
}

interface Props {
  products: ProductRecommendsListEntity[];
  exposureVersion: () => number;
}

/** The products that are recommended to the signed-in user. */
export const HomeProducts = ({ products, exposureVersion }: Props) => (
  <View style={styles.section}>
    <HomeSectionTitle title="猜你想找" top={w(12)} bottom={w(10)} />
    <SideScrollView onScroll={measureAgain} contentContainerStyle={styles.row}>
      {products.map((product, index) => (
        <ExposureDetector
          key={product.id ?? index}
          exposureKey={() => `猜你想找${index}${exposureVersion()}`}
          onExposure={() => indexLocationPageView(DataExposure.HomeProduct, place(product, index))}
        >
          <Product product={product} onPress={() => open(product, index)} />
        </ExposureDetector>
      ))}
    </SideScrollView>
  </View>
);

const Product = ({ product, onPress }: { product: ProductRecommendsListEntity; onPress: () => void }) => (
  <Pressable
    accessibilityRole="button"
    style={({ pressed }) => [styles.product, pressed && styles.pressed]}
    onPress={onPress}
  >
    {NetworkImageUtil.loadNetworkImage(product.imageUrl, {
      width: '100%',
      height: w(124),
      useOriginImg: false,
      scaleType: ScaleType.scaleByWidth,
      targetWidth: 600,
    })}
    <Text numberOfLines={2} style={[AppTheme.grey3313, styles.name]}>
      {product.fullName}
    </Text>
    <PriceText numberOfLines={1} amount={yuan(product.price)} sizes={[12, 18, 12]} style={styles.price}>
      {!!product.unitName && <Text style={AppTheme.grey9911}>/{product.unitName}</Text>}
    </PriceText>
  </Pressable>
);

const styles = scaledStyles(() => ({
  section: {
    margin: homeLayout.margin,
    marginTop: homeLayout.gap,
    borderRadius: w(14),
    backgroundColor: AppColors.white,
  },
  row: { gap: homeLayout.gap, paddingHorizontal: w(12), paddingBottom: w(12) },
  product: {
    width: w(124),
    overflow: 'hidden',
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: AppColors.greyEE,
    borderRadius: homeLayout.fillet,
  },
  pressed: { opacity: 0.7 },
  name: { height: w(36), lineHeight: w(18), marginTop: w(8), marginHorizontal: w(8) },
  price: {
    ...VeskText.style(sp(12), { color: AppColors.red3347, fontWeight: FontWeightExt.medium }),
    margin: w(8),
    marginTop: w(4),
    lineHeight: w(22),
    letterSpacing: 0,
  },
}));
