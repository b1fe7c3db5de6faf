import { Image, type ImageResizeMode } from 'react-native';

import { findAsset } from '@/platform/assets';

interface AssetImageOptions {
  width?: number;
  height?: number;
  fit?: ImageResizeMode;
  color?: string;
  package?: string;
}

export class ImageUtil {
  static loadAssetImage(
    name: string,
    { width, height, fit, color, package: packageName }: AssetImageOptions = {},
  ) {
    return (
      <Image
        source={findAsset(name, packageName)}
        resizeMode={fit}
        tintColor={color}
        style={{ width, height }}
      />
    );
  }
}
