import { View } from 'react-native';

import { w } from '@/platform/screen';
import { NetworkImageUtil, ofWidth } from '@/vesk_base/utils/network_image';

import { UrlUtil } from '../../utils/url_util';

interface Props {
  url: string | null;
  /** In the design's units, like `radius`. */
  size: number;
  radius: number;
}

/** A square picture whose URL comes from a message. */
export const CardPicture = ({ url, size, radius }: Props) => (
  <View style={{ width: w(size), height: w(size), borderRadius: w(radius), overflow: 'hidden' }}>
    {NetworkImageUtil.loadNetworkImage(UrlUtil.webAddress(url), ofWidth(360))}
  </View>
);
