import { Image, type ImageProps } from 'expo-image';
import { type ComponentProps, use, useEffect, useState } from 'react';
import { PixelRatio, Platform, StyleSheet, Text, View } from 'react-native';
import { Circle, Svg } from 'react-native-svg';

import { scaledStyles, sp, w } from '@/platform/screen';
import { pictureCache } from '@/platform/storage/picture_cache';
import { FarPageContext } from '@/platform/view/far_page';

import { AppColors } from '../../res/app_colors';
import { R } from '../../res/r';
import { ImageUtil } from '../../utils/image_util';
import { NetworkImageUtil } from '../../utils/network_image';
import { fittingShare, type Size } from './zoom_motion';
import { ZoomView } from './zoom_view';

interface Props extends Omit<ComponentProps<typeof ZoomView>, 'contentSize' | 'children'> {
  /** Without one the error view shows. */
  address: string | null;
  /** The same picture as it was stored: it takes the place of a copy that is too narrow to be read. */
  original?: string;
}

const ANDROID_10 = 29;
/**
 * Pixels. From Android 9 on the loader puts each picture as one piece into the memory of the phone's graphics. On many phones
 * that takes no longer ones than 8192, and shows nothing of them (HardwareBitmapUploader.cpp).
 */
const LONGEST = 8000;
/** Pixels; fewer are left of the shorter side when a long screenshot or a panorama has been made smaller as a whole. */
const LEGIBLE = 640;

const isTooNarrow = ({ width, height }: Size) =>
  Math.min(width, height) < LEGIBLE && Math.max(width, height) >= 3 * LEGIBLE;

/** A picture on a dark page, which can be zoomed once it is there. */
export function ZoomPicture({ address, original, ...zoom }: Props) {
  const [source, setSource] = useState(address);
  const [size, setSize] = useState<Size | null>(null);
  const [progress, setProgress] = useState(0);
  const [hasFailed, setFailed] = useState(!address);
  const isFar = use(FarPageContext);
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
          // The copy stays in sight when the original does not come.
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
 * A picture that keeps more pixels than it shows before it is zoomed. Android ends an app that draws more than 100 MB at
 * once: there the loader leaves out what is too much, but only for a picture that fills its view
 * (CustomDownsampleStrategy.kt). Before Android 10 it leaves out nothing then. So the picture fits into a view there, of
 * twice the size at which that is seen.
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

/** A view that is seen in the size of the box, and has so many pixels along its longer side. */
function ofLength(pixels: number, { width, height }: Size) {
  const times = pixels / PixelRatio.get() / Math.max(width, height);
  return { width: width * times, height: height * times, transform: [{ scale: 1 / times }] };
}

/** Black lines on nothing, as many plans are drawn, would not show on the dark page. No edge of it looks out. */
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

/** Browsers tell nothing of a picture's bytes, so a little of the ring always shows. */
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
