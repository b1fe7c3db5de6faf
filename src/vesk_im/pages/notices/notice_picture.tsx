import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { ScaleType } from '@/vesk_base/utils/image_util';
import { NetworkImageUtil } from '@/vesk_base/utils/network_image';

const SMALL = { useOriginImg: false, scaleType: ScaleType.scaleByWidth, targetWidth: 180 };

/** An avatar or a cover. `style` sets its size and its corners. */
export const NoticePicture = ({ url, style }: { url: string | null; style: StyleProp<ViewStyle> }) => (
  <View style={[styles.frame, style]}>{NetworkImageUtil.loadNetworkImage(url, SMALL)}</View>
);

const styles = StyleSheet.create({ frame: { overflow: 'hidden' } });
