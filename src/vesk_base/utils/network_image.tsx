import { Image } from 'expo-image';
import { type ReactNode, use, useEffect, useMemo, useState } from 'react';
import { Platform, StyleSheet, View } from 'react-native';

import { Emitter } from '@/platform/emitter';
import { gallery } from '@/platform/media/gallery';
import { pictureCache } from '@/platform/storage/picture_cache';
import { FarPageContext } from '@/platform/view/far_page';
import { HttpClient } from '@/wexa_http/http_client';

import { ImageLoadErrorWidget, ImageLoadingWidget } from '../widgets/pictures/image_placeholders';
import { type AssetImageOptions, ImageUtil, pictureBox, ScaleType } from './image_util';

const FADE = 500;

/** Android decodes a picture anew at each return otherwise; an iPhone would keep whole ones, without a limit. */
const CACHE = Platform.OS === 'android' ? 'memory-disk' : 'disk';

/**
 * What has been on the screen in this run, by the picture's own address: the rendition that was shown last. It comes
 * back at once, and stands in for a larger one until that has come.
 */
const shown = new Map<string, { address: string; ratio: number }>();

const ownAddress = (rendition: string) => rendition.split('?x-oss-process=')[0]!;

/** Pictures that have failed wait for it. */
const retry = new Emitter();

/** Without a size the picture fills its parent; with one side alone, the other follows from the picture. */
type PictureOptions = Pick<AssetImageOptions, 'width' | 'height' | 'fit'>;

interface RenditionOptions {
  /** False asks the object storage for a smaller rendition. */
  useOriginImg?: boolean;
  scaleType?: ScaleType;
  /** In percent. */
  scaleRatio?: number;
  /** In pixels; the default suits pictures as wide as the screen. */
  targetWidth?: number;
}

/** Asks for so many pixels. An upload may have two megabytes, which long lists and small places are not worth. */
export const ofWidth = (targetWidth: number): RenditionOptions => ({
  useOriginImg: false,
  scaleType: ScaleType.scaleByWidth,
  targetWidth,
});

interface NetworkImageOptions extends PictureOptions, RenditionOptions {
  customHolderWidget?: ReactNode;
  customErrorWidget?: ReactNode;
  /** A packaged picture as the placeholder. */
  holderImg?: string;
  package?: string;
}

interface CustomPlaceHolderOptions extends PictureOptions, Omit<RenditionOptions, 'scaleRatio'> {
  placeHolderWidget?: ReactNode;
}

/** Views of remote pictures, and saving them. Packaged pictures come from `ImageUtil`. */
export class NetworkImageUtil {
  static loadNetworkImage(url: string | null | undefined, options: NetworkImageOptions = {}) {
    const { width, height, fit, customHolderWidget, customErrorWidget, holderImg } = options;
    const holder =
      holderImg &&
      ImageUtil.loadAssetImage(holderImg, { width: '100%', height: '100%', fit, package: options.package });
    return (
      <Picture
        {...{ width, height, fit }}
        address={url && rendition(url, options)}
        holder={customHolderWidget ?? (holder || <ImageLoadingWidget />)}
        errorView={(url && customErrorWidget) || <ImageLoadErrorWidget />}
      />
    );
  }

  /** Shows nothing until the picture is there. */
  static loadImageNoHolder(url: string | null | undefined, size: Omit<PictureOptions, 'fit'> = {}) {
    return <Picture {...size} address={url} />;
  }

  /** Takes packaged pictures of the app too; the placeholder stands in for an empty address. */
  static loadImageCustomPlaceHolder(
    url: string | null | undefined,
    { placeHolderWidget, ...options }: CustomPlaceHolderOptions = {},
  ) {
    if (!url) return placeHolderWidget;
    if (!url.startsWith('http')) return ImageUtil.loadAssetImage(url, options);
    return NetworkImageUtil.loadNetworkImage(url, { ...options, customHolderWidget: placeHolderWidget });
  }

  /** Asks again for all pictures on the screen that have failed. */
  static retryFailed() {
    retry.emit();
  }

  /** For a picture that has failed, whoever draws it. Its server has not answered, so the network is looked at soon. */
  static listenToRetry(onRetry: () => void) {
    HttpClient.askedAt = Date.now();
    return retry.listen(onRetry);
  }

  /** Adds a remote picture to the user's photos; throws when it cannot be downloaded. */
  static save(url: string) {
    return gallery.save(url);
  }
}

function rendition(
  url: string,
  {
    useOriginImg = true,
    scaleType = ScaleType.scaleByRatio,
    scaleRatio = 50,
    targetWidth = 1440,
  }: RenditionOptions,
) {
  return useOriginImg ? url : ImageUtil.formatImgURL(url, scaleType, scaleRatio, targetWidth);
}

interface PictureProps extends PictureOptions {
  address: string | null | undefined;
  holder?: ReactNode;
  errorView?: ReactNode;
}

/** Begins anew with each address, also in a recycled row. */
const Picture = (props: PictureProps) => <OnePicture key={props.address} {...props} />;

/** Asks for its address once; a failure stays until somebody wants another try. */
function OnePicture({ address, width, height, fit = 'cover', holder, errorView }: PictureProps) {
  const [failed, setFailed] = useState(!address);
  const [known] = useState(() => (address ? shown.get(ownAddress(address)) : undefined));
  const isKnown = known?.address === address;
  const [ratio, setRatio] = useState(known?.ratio);
  const [fadedIn, setFadedIn] = useState(!!address && isKnown);
  useEffect(() => {
    if (failed && address) return NetworkImageUtil.listenToRetry(() => setFailed(false));
  }, [failed, address]);
  const needsRatio = (width === undefined) !== (height === undefined);
  // Decoded, the pictures of a page take some 10 MB.
  const isFar = use(FarPageContext);
  // It fades in once, and not at each return.
  const [hasRested, setRested] = useState(isFar);
  if (isFar && !hasRested) setRested(true);
  // In a browser the image measures itself whenever it is drawn, which lays out the whole page: so it is drawn once.
  const image = useMemo(
    () => (
      <Image
        source={address}
        // Without the `alt` that this becomes in browsers, screen readers spell the file's name.
        accessibilityLabel=""
        contentFit={fit}
        transition={isKnown || hasRested ? null : FADE}
        cachePolicy={CACHE}
        style={StyleSheet.absoluteFill}
        onLoad={({ source }) => {
          pictureCache.touch(address!);
          const itsRatio = source.width / source.height || 1;
          shown.set(ownAddress(address!), { address: address!, ratio: itsRatio });
          if (needsRatio) setRatio(itsRatio);
          setTimeout(() => setFadedIn(true), FADE);
        }}
        onError={() => setFailed(true)}
      />
    ),
    [address, fit, isKnown, hasRested, needsRatio],
  );
  const hasStandIn = !!known && !isKnown;
  const standIn = known ? (
    <Image source={known.address} accessibilityLabel="" contentFit={fit} style={StyleSheet.absoluteFill} />
  ) : (
    holder
  );
  return (
    <View accessibilityIgnoresInvertColors style={[styles.box, pictureBox(width, height, ratio)]}>
      {(failed || !fadedIn) && (
        <View style={StyleSheet.absoluteFill}>{failed && !hasStandIn ? errorView : standIn}</View>
      )}
      {!failed && !isFar && image}
    </View>
  );
}

const styles = StyleSheet.create({ box: { width: '100%', height: '100%', overflow: 'hidden' } });
