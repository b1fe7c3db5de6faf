import { Image } from 'expo-image';
import { type ReactNode, use, useEffect, useMemo, useRef, useState } from 'react';
import { Platform, StyleSheet, View } from 'react-native';

import { Emitter } from '@/platform/emitter';
import { gallery } from '@/platform/media/gallery';
import { pictureCache } from '@/platform/storage/picture_cache';
import { DeepPageContext } from '@/platform/view/deep_page';
import { HttpClient } from '@/wexa_http/http_client';

import { ImageLoadErrorWidget, ImageLoadingWidget } from '../widgets/pictures/image_placeholders';
import { type AssetImageOptions, ImageUtil, pictureBox, ScaleType } from './image_util';

/** Milliseconds within which a picture appears if its file is still cached. */
const CACHE_TIME = 300;
const FADE = 500;

/** Without the memory cache, Android decodes a picture each time it is shown. On iOS that cache has no size limit. */
const CACHE = Platform.OS === 'android' ? 'memory-disk' : 'disk';

/**
 * The last rendition of each picture shown since the app's start, by the picture's URL without its parameters. It is
 * shown without a placeholder the next time, and in place of a larger rendition while that one loads.
 */
const shown = new Map<string, { address: string; ratio: number }>();

const ownAddress = (rendition: string) => rendition.split('?x-oss-process=')[0]!;

/** Makes all pictures on the screen that have failed load again. */
const retry = new Emitter();

/** Without a size the picture fills its parent. If only one side is given, the other follows from the picture. */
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

/** Requests a rendition of this many pixels, for long lists and small pictures: an original may have two megabytes. */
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

  /** Shows nothing until the picture has loaded. */
  static loadImageNoHolder(url: string | null | undefined, size: Omit<PictureOptions, 'fit'> = {}) {
    return <Picture {...size} address={url} />;
  }

  /** Also shows the app's packaged pictures, by name. Without a `url` it shows the placeholder. */
  static loadImageCustomPlaceHolder(
    url: string | null | undefined,
    { placeHolderWidget, ...options }: CustomPlaceHolderOptions = {},
  ) {
    if (!url) return placeHolderWidget;
    if (!url.startsWith('http')) return ImageUtil.loadAssetImage(url, options);
    return NetworkImageUtil.loadNetworkImage(url, { ...options, customHolderWidget: placeHolderWidget });
  }

  /** Loads all pictures on the screen again that have failed. */
  static retryFailed() {
    retry.emit();
  }

  /**
   * Call this when a picture has failed to load. `onRetry` is called at the next `retryFailed`. The failure counts as
   * an unanswered request, so that `NetStatusWatcher` checks the network.
   */
  static listenToRetry(onRetry: () => void) {
    HttpClient.lastRequestAt = Date.now();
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

/** The key resets the state for each new URL, since lists recycle their rows. */
const Picture = (props: PictureProps) => <OnePicture key={props.address} {...props} />;

/** Loads its URL once. After a failure it shows the error view until `retryFailed` is called. */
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
  // A page far below the top shows no pictures, to free memory: decoded, they take some 10 MB per page.
  const isFar = use(DeepPageContext);
  // True once the picture was removed to free memory. When the user returns, it shows again without fading in.
  const [hasRested, setRested] = useState(isFar);
  if (isFar && !hasRested) setRested(true);
  // A known picture has no placeholder at first. It needs one if its file has been deleted from the cache meanwhile.
  const cacheTimer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => {
    if (isFar) return;
    cacheTimer.current = setTimeout(() => setFadedIn(false), CACHE_TIME);
    return () => clearTimeout(cacheTimer.current);
  }, [isFar]);
  // Memoised, since expo-image measures itself at each render in a browser, which forces a layout of the whole page.
  const image = useMemo(
    () => (
      <Image
        source={address}
        // In browsers this becomes an empty `alt`. Without one, screen readers read out the file name.
        accessibilityLabel=""
        contentFit={fit}
        transition={isKnown || hasRested ? null : FADE}
        cachePolicy={CACHE}
        style={StyleSheet.absoluteFill}
        onLoad={({ source }) => {
          clearTimeout(cacheTimer.current);
          pictureCache.touch(address!);
          const itsRatio = source.width / source.height || 1;
          // Not for a stand-in, which may load after the rendition that it stands in for.
          if (!isKnown) shown.set(ownAddress(address!), { address: address!, ratio: itsRatio });
          if (needsRatio) setRatio(itsRatio);
          setTimeout(() => setFadedIn(true), FADE);
        }}
        onError={() => setFailed(true)}
      />
    ),
    [address, fit, isKnown, hasRested, needsRatio],
  );
  const hasStandIn = !!known && !isKnown;
  const standIn = hasStandIn ? <Picture address={known.address} {...{ fit, holder, errorView }} /> : holder;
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
