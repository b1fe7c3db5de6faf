import { Pressable, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { fontFamily } from '@/vesk_base/res/fonts';
import { NetworkImageUtil, ofWidth } from '@/vesk_base/utils/network_image';
import { GradientBgButton } from '@/vesk_base/widgets/buttons/gradient_bg_button';
import { PriceText } from '@/vesk_base/widgets/price_text';

import type { SendStoreData } from '../../entity/live/send_store_entity';
import { BANNER_GAP, BANNER_HEIGHT, PRODUCT_HEIGHT, type ShopVM } from './send_store_vm';

/** One row of a shop: a product, or a banner. */
export function SendStoreItemWidget({ vm, index }: { vm: ShopVM; index: number }) {
  const row = vm.list[index];
  if (!row) return null;
  const isBeforeBanner = vm.afterItemIsBanner(index);
  if (row.isBanner)
    return (
      <Pressable
        accessibilityRole="link"
        accessibilityLabel={row.linkTitle ?? '活动'}
        style={[styles.banner, isBeforeBanner && styles.bannerGap]}
        onPress={() => vm.goBannerDetail(row)}
      >
        <Picture url={row.linkImage} sort={row.getSort()} width={343} height={BANNER_HEIGHT} pixels={1080} />
      </Pressable>
    );

  const supplier = row.getSuppliersName();
  return (
    <Pressable
      accessible={false}
      tabIndex={-1}
      testID={`product ${row.id}`}
      style={[styles.product, isBeforeBanner && styles.noRule]}
      onPress={() => vm.goStoreDetail(row)}
    >
      <Picture url={row.imageUrl} sort={row.getSort()} width={108} height={108} pixels={360} />
      <View style={styles.column}>
        <Pressable accessibilityRole="link" style={styles.words} onPress={() => vm.goStoreDetail(row)}>
          <Text numberOfLines={2} style={styles.name}>
            {row.fullName}
          </Text>
          {!!supplier && (
            <Text numberOfLines={1} style={styles.supplier}>
              {supplier}
            </Text>
          )}
        </Pressable>
        <View style={styles.band}>
          <Price row={row} />
          <GradientBgButton
            title={row.getButtonTitle()}
            width={w(76.5)}
            height={w(33)}
            fontSize={sp(13)}
            onTap={() => vm.goBuyStore(row)}
          />
        </View>
      </View>
    </Pressable>
  );
}

interface PictureProps {
  url: string | null;
  sort: string;
  /** In the units of the design, to be scaled with `w()`. */
  width: number;
  height: number;
  pixels: number;
}

const Picture = ({ url, sort, width, height, pixels }: PictureProps) => (
  <View style={[styles.picture, { width: w(width), height: w(height) }]}>
    {NetworkImageUtil.loadNetworkImage(url, {
      width: w(width),
      height: w(height),
      ...ofWidth(pixels),
    })}
    <Text style={styles.sort}>{sort}</Text>
  </View>
);

function Price({ row }: { row: SendStoreData }) {
  const amount = row.getPriceContainDeposit();
  const deposit = row.getDeposit();
  if (!amount.includes('.')) return <View />;
  return (
    <View style={styles.price}>
      <View style={styles.amount}>
        <PriceText amount={amount} sizes={[12, 20, 12]} style={styles.figures} />
        {!!row.unitName && <Text numberOfLines={1} style={styles.note}>{`/${row.unitName}`}</Text>}
      </View>
      {!!deposit && <Text numberOfLines={1} style={styles.note}>{`(含押金：￥${deposit})`}</Text>}
    </View>
  );
}

const styles = scaledStyles(() => ({
  banner: { marginHorizontal: w(16) },
  bannerGap: { marginBottom: w(BANNER_GAP) },
  product: {
    height: w(PRODUCT_HEIGHT),
    flexDirection: 'row',
    alignItems: 'center',
    gap: w(12),
    marginHorizontal: w(16),
    borderBottomWidth: w(0.5),
    borderBottomColor: AppColors.greyEE,
  },
  noRule: { borderBottomColor: 'transparent' },
  picture: { overflow: 'hidden', borderRadius: w(6) },
  sort: {
    position: 'absolute',
    width: w(27),
    overflow: 'hidden',
    borderBottomRightRadius: w(6),
    backgroundColor: '#00000080',
    textAlign: 'center',
    fontSize: sp(11),
    lineHeight: w(15.5),
    color: AppColors.white,
  },
  column: { flex: 1, alignSelf: 'stretch', justifyContent: 'space-between', paddingVertical: w(16) },
  words: { alignItems: 'flex-start', gap: w(5) },
  name: { fontSize: sp(14), lineHeight: sp(19), fontWeight: FontWeightExt.medium, color: AppColors.black11 },
  supplier: {
    paddingHorizontal: w(4),
    borderWidth: w(0.5),
    borderRadius: w(3),
    borderColor: '#DDDDDD',
    fontSize: sp(10),
    lineHeight: sp(15),
    color: AppColors.grey99,
  },
  band: { height: w(39), flexDirection: 'row', alignItems: 'flex-end', justifyContent: 'space-between' },
  price: { flexShrink: 1 },
  amount: { flexDirection: 'row', alignItems: 'baseline', gap: w(3.5) },
  figures: { fontFamily: fontFamily('TRVFont'), lineHeight: sp(24), color: AppColors.red3348 },
  note: { flexShrink: 1, fontSize: sp(10), lineHeight: sp(14), color: AppColors.grey99 },
}));
