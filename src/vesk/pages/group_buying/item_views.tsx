/*
 * Provides the parts that the cards of both lists share: the rounded container, the status tag and
 * the product picture. The tag is positioned absolutely, so it takes no room in the layout and a
 * card has to keep its own content clear of it.
 */
import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { Text, View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { NetworkImageUtil, ofWidth } from '@/vesk_base/utils/network_image';

import { AppTheme } from '../../res/theme/app_theme';

/**
 * A gradient needs at least two colours, so `open` repeats its orange to get a flat tag. `as
 * const` keeps each entry typed as a pair instead of an array of any length.
 */
const TONES = {
  success: ['#24D4B8', '#2AD7E0'],
  failure: ['#BDBDBD', '#D6D6D6'],
  open: [AppColors.orange, AppColors.orange],
} as const;

/**
 * `tone` is derived from the keys of `TONES`, so a new tone needs an entry only there.
 */
export interface Status {
  label: string;
  tone: keyof typeof TONES;
}

export const GroupBuyingItemContainer = ({ children }: { children: ReactNode }) => (
  <View style={styles.card}>{children}</View>
);

/** The tag in the top right corner of a card. */
export const GroupBuyingStatusWidget = ({ label, tone }: Status) => (
  <LinearGradient colors={TONES[tone]} start={{ x: 0, y: 0 }} end={{ x: 1, y: 0 }} style={styles.tag}>
    <Text style={AppTheme.white11}>{label}</Text>
  </LinearGradient>
);

/** `size` is in design pixels. */
export const ProductPicture = ({ url, size }: { url: string | null | undefined; size: number }) => (
  <View style={styles.picture}>
    {NetworkImageUtil.loadNetworkImage(url, {
      width: w(size),
      height: w(size),
      fit: 'cover',
      ...ofWidth(360),
    })}
  </View>
);

/**
 * `overflow: 'hidden'` clips children to the rounded corners of the card and the picture.
 */
const styles = scaledStyles(() => ({
  card: {
    overflow: 'hidden',
    marginHorizontal: w(16),
    marginBottom: w(12),
    borderRadius: w(8),
    backgroundColor: AppColors.white,
  },
  tag: {
    position: 'absolute',
    top: 0,
    right: 0,
    height: w(20),
    justifyContent: 'center',
    paddingHorizontal: w(8),
    borderTopRightRadius: w(8),
    borderBottomLeftRadius: w(8),
  },
  picture: { overflow: 'hidden', borderRadius: w(6) },
}));
