import type { DimensionValue } from 'react-native';

import { ScaleType } from '@/vesk_base/utils/image_util';
import { NetworkImageUtil } from '@/vesk_base/utils/network_image';

/** A picture of a fixed size. The server scales it to a width of `targetWidth` pixels. */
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
