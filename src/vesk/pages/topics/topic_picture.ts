import type { DimensionValue } from 'react-native';

import { ScaleType } from '@/vesk_base/utils/image_util';
import { NetworkImageUtil } from '@/vesk_base/utils/network_image';

/** A picture that fills a box of a known size. The storage is asked for `targetWidth` pixels. */
export const topicPicture = (
  url: string | null | undefined,
  width: DimensionValue,
  height: number,
  targetWidth: number,
) =>
  NetworkImageUtil.loadNetworkImage(url, {
    width,
    height,
    useOriginImg: false,
    scaleType: ScaleType.scaleByWidth,
    targetWidth,
  });
