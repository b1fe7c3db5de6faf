/*
 * Renders products as a horizontally scrolling row of tiles, each with a picture, a one-line name
 * and, if known, a price. It keeps no state: the products come in as `goods`, and a tap hands the
 * product's id to `onTap`.
 */
import { Pressable, ScrollView, type StyleProp, Text, View, type ViewStyle } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { fontFamily } from '@/vesk_base/res/fonts';
import { ScaleType } from '@/vesk_base/utils/image_util';
import { yuan } from '@/vesk_base/utils/money';
import { NetworkImageUtil } from '@/vesk_base/utils/network_image';
import { PriceText } from '@/vesk_base/widgets/price_text';

import type { VideoMerchandise } from '../entity/case_panorama_entity';

interface Props {
  goods: VideoMerchandise[];
  /**
   * Not called for a product whose `id` is null, although its tile is still shown.
   */
  onTap: (goodsId: number) => void;
  /** Shortens a product's name. By default the full name is shown. */
  shorten?: (name: string) => string;
  /**
   * Colours the name only; the price stays `white70`.
   */
  nameColor?: string;
  /**
   * Applied after the strip's own style, so it can override the height.
   */
  style?: StyleProp<ViewStyle>;
  /**
   * Goes to the content container, so padding given here scrolls along with the tiles.
   */
  contentStyle?: StyleProp<ViewStyle>;
}

/** The products of a case, as dark tiles to lie over a panorama or a video. */
export function GoodsStrip({
  goods,
  onTap,
  shorten,
  nameColor = AppColors.white,
  style,
  contentStyle,
}: Props) {
  // Without products the strip takes up no room, not even its fixed height.
  if (!goods.length) return null;
  // A product without an id gets its position as key, such as `at 2`, which keeps several of them
  // distinct. Only a null price drops the price line; a price of 0 is shown. `shorten` receives ""
  // for a missing name.
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      style={[styles.strip, style]}
      contentContainerStyle={[styles.tiles, contentStyle]}
    >
      {goods.map(({ id, imageUrl, name, price, unitName }, index) => (
        <Pressable
          key={id ?? `at ${index}`}
          accessibilityRole="button"
          style={styles.tile}
          onPress={() => id !== null && onTap(id)}
        >
          <View style={styles.picture}>
            {NetworkImageUtil.loadNetworkImage(imageUrl, {
              useOriginImg: false,
              scaleType: ScaleType.scaleByWidth,
              targetWidth: 180,
            })}
          </View>
          <View style={styles.texts}>
            <Text numberOfLines={1} style={[styles.name, { color: nameColor }]}>
              {shorten?.(name ?? '') ?? name}
            </Text>
            {price !== null && (
              <PriceText
                numberOfLines={1}
                amount={yuan(price)}
                sizes={[10, 14, 12]}
                style={styles.price}
                digits={styles.digits}
              >
                {` /${unitName ?? ''}`}
              </PriceText>
            )}
          </View>
        </Pressable>
      ))}
    </ScrollView>
  );
}

/**
 * Tiles of 44 units in a strip of 46 leave 1 unit free above and below. `flexGrow: 0` stops the
 * scroll view from stretching beyond that height in a column.
 */
const styles = scaledStyles(() => ({
  strip: { flexGrow: 0, height: w(46) },
  tiles: { alignItems: 'center', gap: w(10) },
  tile: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: w(6),
    height: w(44),
    paddingLeft: w(5),
    paddingRight: w(8),
    borderWidth: 0.5,
    borderColor: '#FFFFFF4D',
    borderRadius: w(8),
    backgroundColor: '#00000066',
  },
  picture: { width: w(34), height: w(34), borderRadius: w(4), overflow: 'hidden' },
  texts: { maxWidth: w(136) },
  name: { fontSize: sp(12), lineHeight: sp(17) },
  price: { lineHeight: sp(17), color: AppColors.white70 },
  digits: { fontFamily: fontFamily('TRVFont') },
}));
