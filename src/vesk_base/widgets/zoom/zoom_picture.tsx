import { Image, type ImageProps } from 'expo-image';
import { type ComponentProps, use, useEffect, useState } from 'react';
import { PixelRatio, Platform, StyleSheet, Text, View } from 'react-native';
import { Circle, Svg } from 'react-native-svg';

import { scaledStyles, sp, w } from '@/platform/screen';
import { pictureCache } from '@/platform/storage/picture_cache';
import { DeepPageContext } from '@/platform/view/deep_page';

import { AppColors } from '../../res/app_colors';
import { R } from '../../res/r';
import { ImageUtil } from '../../utils/image_util';
import { NetworkImageUtil } from '../../utils/network_image';
import { fittingShare, type Size } from './zoom_motion';
import { ZoomView } from './zoom_view';

interface Props extends Omit<ComponentProps<typeof ZoomView>, 'contentSize' | 'children'> {
  /** If null, the error view is shown. */
  address: string | null;
  /** The URL of the full-size picture. Replaces a scaled-down copy that is too narrow to be legible. */
  original?: string;
}

const ANDROID_10 = 29;
/**
 * The maximum length of a picture on Android, in pixels. Since Android 9, pictures are uploaded to the GPU as a whole.
 * Many phones show nothing if a side has more than 8192 pixels (HardwareBitmapUploader.cpp).
 */
const LONGEST = 8000;
/** With fewer pixels on its shorter side, a scaled-down long screenshot or panorama is not legible. */
const LEGIBLE = 640;

const isTooNarrow = ({ width, height }: Size) =>
  Math.min(width, height) < LEGIBLE && Math.max(width, height) >= 3 * LEGIBLE;

/** A picture on a dark page, which can be zoomed after it has loaded. */
export function ZoomPicture({ address, original, ...zoom }: Props) {
  const [source, setSource] = useState(address);
  const [size, setSize] = useState<Size | null>(null);
  const [progress, setProgress] = useState(0);
  const [hasFailed, setFailed] = useState(!address);
  const isFar = use(DeepPageContext);
  useEffect(() => {
    if (hasFailed && address) return NetworkImageUtil.listenToRetry(() => setFailed(false));
  }, [hasFailed, address]);
  return (
    <ZoomView {...zoom} contentSize={size}>
      {!hasFailed && !isFar && (
        <SharpPicture
          size={size}
          isLong={source !== address}
          source={source}
          accessible
          accessibilityLabel="图片"
          onProgress={({ loaded, total }) => setProgress(total > 0 ? loaded / total : 0)}
          onLoad={({ source: { width, height } }) => {
            if (source!.startsWith('http')) pictureCache.touch(source!);
            const loaded = { width: width || 1, height: height || 1 };
            setSize(loaded);
            if (original && isTooNarrow(loaded)) setSource(original);
          }}
          // If only the original fails to load, the scaled-down copy stays visible.
          onError={() => size || setFailed(true)}
        />
      )}
      {!size && (
        <View style={styles.middle}>{hasFailed ? <Failure /> : <ProgressRing value={progress} />}</View>
      )}
    </ZoomView>
  );
}

/**
 * A picture with more pixels than its size on the screen, so that it is sharp when zoomed. Android crashes if a picture
 * takes more than 100 MB. With `contentFit="fill"`, expo-image limits the size (CustomDownsampleStrategy.kt), but only
 * since Android 10. On older versions, the picture is loaded for a view of twice the visible size instead.
 */
function SharpPicture({ size, isLong, ...picture }: ImageProps & { size: Size | null; isLong: boolean }) {
  const [frame, setFrame] = useState<Size | null>(null);
  const share = size && frame && fittingShare(size, frame);
  const box = share ? { width: size.width * share, height: size.height * share } : null;
  return (
    <View style={styles.whole} onLayout={({ nativeEvent }) => setFrame(nativeEvent.layout)}>
      {box && <Paper {...box} />}
      {Platform.OS !== 'android' ? (
        <Image {...picture} contentFit="contain" allowDownscaling={false} style={StyleSheet.absoluteFill} />
      ) : Number(Platform.Version) < ANDROID_10 ? (
        <Image {...picture} contentFit="contain" style={styles.twice} />
      ) : isLong && box ? (
        <Image {...picture} contentFit="contain" style={ofLength(LONGEST, box)} />
      ) : (
        <Image {...picture} contentFit="fill" style={box ?? styles.unseen} />
      )}
    </View>
  );
}

/** The style of a view with `pixels` on its longer side, which is scaled to the size of the box. */
function ofLength(pixels: number, { width, height }: Size) {
  const times = pixels / PixelRatio.get() / Math.max(width, height);
  return { width: width * times, height: height * times, transform: [{ scale: 1 / times }] };
}

/** A white background for transparent pictures: the black lines of a floor plan would be invisible on the dark page. */
const Paper = ({ width, height }: Size) => (
  <View style={[styles.paper, { width: Math.max(width - 2, 0), height: Math.max(height - 2, 0) }]} />
);

const Failure = () => (
  <>
    {ImageUtil.loadAssetImage(R.libAssetsStateImgLoadingError, {
      width: w(80),
      height: w(80),
      package: 'vesk_base',
    })}
    <Text style={styles.failure}>图片加载失败</Text>
  </>
);

const RADIUS = 13;
const ROUND = 2 * Math.PI * RADIUS;

/** A ring that fills with the progress. A small part is always filled, since browsers do not report the progress. */
const ProgressRing = ({ value }: { value: number }) => (
  <View accessibilityRole="progressbar" style={styles.ring}>
    <Svg width={w(30)} height={w(30)} viewBox="0 0 30 30" fill="none">
      <Circle cx={15} cy={15} r={RADIUS} strokeWidth={4} stroke="#FFFFFF33" />
      <Circle
        cx={15}
        cy={15}
        r={RADIUS}
        strokeWidth={4}
        stroke={AppColors.theme}
        strokeDasharray={[ROUND * Math.max(value, 0.1), ROUND]}
      />
    </Svg>
  </View>
);

const styles = scaledStyles(() => ({
  whole: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  twice: {
    position: 'absolute',
    left: '-50%',
    top: '-50%',
    width: '200%',
    height: '200%',
    transform: [{ scale: 0.5 }],
  },
  paper: { position: 'absolute', backgroundColor: AppColors.white },
  unseen: { width: '100%', height: '100%', opacity: 0 },
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  failure: { marginTop: w(8), fontSize: sp(14), color: AppColors.grey99 },
  ring: { transform: [{ rotate: '-90deg' }] },
}));
