import {
  type DimensionValue,
  Image,
  type ImageResizeMode,
  processColor,
  StyleSheet,
  View,
} from 'react-native';

import { assetRatio, findAsset, type PackagedFile } from '@/platform/app/assets';
import { LogUtil } from '@/platform/log_util';

import { R } from '../res/r';

/** How a picture fits its box. No "scale-down": React Native's "center" does not shrink pictures on iOS. */
export type ImageFit = 'contain' | 'cover' | 'fill';

const RESIZE_MODES: Record<ImageFit, ImageResizeMode> = {
  contain: 'contain',
  cover: 'cover',
  fill: 'stretch',
};

export interface AssetImageOptions {
  /** If only one side is given, the other one follows from the picture's ratio. */
  width?: DimensionValue;
  height?: DimensionValue;
  fit?: ImageFit;
  /** Tints the picture, as strongly as the colour is opaque. */
  color?: string;
  package?: string;
}

export type ImageSource = PackagedFile | { uri: string } | undefined;

/** How the object storage scales a picture down. */
export enum ScaleType {
  scaleByWidth = 'ScaleType.scaleByWidth',
  scaleByRatio = 'ScaleType.scaleByRatio',
}

const PROCESS_KEY = 'x-oss-process';

/** Shows packaged pictures, and builds the URLs of remote ones, which `NetworkImageUtil` shows. */
export class ImageUtil {
  static loadAssetImage(
    name: string,
    { width, height, fit = 'contain', color, package: packageName }: AssetImageOptions = {},
  ) {
    const source = findAsset(name, packageName);
    const size = pictureBox(width, height, assetRatio(source));
    const image = { source, resizeMode: RESIZE_MODES[fit] } as const;

    const opacity = color ? opacityOf(color) : 0;
    if (opacity === 0) return <Image {...image} style={size} />;
    if (opacity === 1) return <Image {...image} style={size} tintColor={color} />;
    // `tintColor` replaces the picture's own colours, so a translucent tint is a second layer above them.
    return (
      <View style={size}>
        <Image {...image} style={styles.whole} />
        <Image {...image} style={[StyleSheet.absoluteFill, styles.whole]} tintColor={color} />
      </View>
    );
  }

  static getAssetImage(name: string, { package: packageName }: { package?: string } = {}): ImageSource {
    return findAsset(name, packageName);
  }

  /** A remote picture, or a packaged placeholder if there is no URL. */
  static getImageProvider(
    url?: string | null,
    { holderImg, package: packageName }: { holderImg?: string; package?: string } = {},
  ): ImageSource {
    if (url) return { uri: url };
    return holderImg
      ? findAsset(holderImg, packageName)
      : findAsset(R.libAssetsStateImgLoadingError, 'vesk_base');
  }

  static formatImgURL(url: string, scaleType: ScaleType, scaleRatio: number, targetWidth: number) {
    return scaleType === ScaleType.scaleByWidth
      ? ImageUtil.formatAndKeepRatioScaleByWidth2Webp(url, targetWidth)
      : ImageUtil.formatAndKeepRatioScaleImg2Webp(url, scaleRatio);
  }

  /** The URL of a rendition that is scaled to `scaleRatio` percent. */
  static formatAndKeepRatioScaleImg2Webp(url: string, scaleRatio: number) {
    return askForRendition(url, `p_${scaleRatio}`);
  }

  /** The URL of a rendition that is at most `targetWidth` pixels wide and, if given, at most `most` pixels high. */
  static formatAndKeepRatioScaleByWidth2Webp(url: string, targetWidth: number, most?: number) {
    return askForRendition(url, `w_${targetWidth},${most ? `h_${most},` : ''}m_lfit,limit_1`);
  }
}

/** The style for a picture's size: a missing side follows from the other one by the picture's ratio. */
export function pictureBox(width?: DimensionValue, height?: DimensionValue, ratio = 1) {
  if (width === undefined && height === undefined) return {};
  if (width !== undefined && height !== undefined) return { width, height };
  return { width: width ?? 'auto', height: height ?? 'auto', aspectRatio: ratio } as const;
}

function askForRendition(url: string, resize: string) {
  if (url.includes(PROCESS_KEY)) return url;
  const rendition = `${url}?${PROCESS_KEY}=image/resize,${resize}/format,webp`;
  LogUtil.v(`webp img url : ${rendition}`);
  return rendition;
}

const opacityOf = (color: string) => (Number(processColor(color)) >>> 24) / 255;

const styles = StyleSheet.create({ whole: { width: '100%', height: '100%' } });
