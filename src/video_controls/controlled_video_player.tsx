/*
 * Stacks a video's picture, its controls and an overlay, and turns all three together when a
 * landscape video is in full screen. `ControlledVideoPlayer` measures its box and provides the
 * controller through a context, from which the inner views take it. They watch the controller with
 * `useSelector`, so a changed field shows only after the controller has notified its listeners.
 */
import { useState } from 'react';
import { type LayoutChangeEvent, StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';

import { VideoPlayerView } from '@/platform/media/video_player';
import { AppColors } from '@/vesk_base/res/app_colors';
import { useSelector } from '@/vesk_base/widgets/provider_widget';

import type { ControlledVideoController } from './controlled_video_controller';
import { ControlledVideoContext, useControlledVideo } from './use_controlled_video';

/**
 * Milliseconds for the picture to reach its new height when `textureRatio` changes.
 */
const TRANSFORM_DURATION = 600;

/** A video with its controls; it fills its parent. In full screen a landscape video is rotated by 90°. */
export function ControlledVideoPlayer({ controller }: { controller: ControlledVideoController }) {
  const isTurned = useSelector(controller, it => it.isTurned);
  // Measured on the outer view, which is not rotated, so turning the inner one does not feed back
  // into the size.
  const [{ width, height }, measure] = useSize();
  // Swaps the sides and shifts the box so that its centre stays put, because the rotation is about
  // the centre. In a parent of 400 × 800 it gets left -200, top 200, width 800 and height 400, and
  // once turned covers the parent exactly.
  const onItsSide = {
    left: (width - height) / 2,
    top: (height - width) / 2,
    width: height,
    height: width,
    transform: [{ rotate: '90deg' }],
  };
  return (
    <ControlledVideoContext value={controller}>
      <View style={styles.player} onLayout={measure}>
        <View style={[StyleSheet.absoluteFill, isTurned && onItsSide]}>
          <PlayerWithControls />
        </View>
      </View>
    </ControlledVideoContext>
  );
}

function PlayerWithControls() {
  // Never null here, as this view is rendered only inside the provider above.
  const controller = useControlledVideo()!;
  const { settings, isWide } = controller;
  const isFullScreen = useSelector(controller, it => it.isFullScreen);
  const textureRatio = useSelector(controller, it => it.textureRatio);
  const { width, height } = controller.videoPlayerController.value.size;
  // In full screen a portrait video keeps `overlay` and a landscape one gets `rotatedOverlay`; a
  // square one gets neither.
  const overlay = !isFullScreen || height > width ? settings.overlay : isWide && settings.rotatedOverlay;
  // Only the picture shrinks, towards the top: a ratio of 0.4 leaves it 40% of the height. The
  // controls still span the whole player and so can use the room below.
  return (
    <>
      <Animated.View style={[styles.picture, { height: `${textureRatio * 100}%` }]}>
        <Picture />
      </Animated.View>
      <View style={[StyleSheet.absoluteFill, { marginHorizontal: controller.isTurned ? 50 : 0 }]}>
        {settings.customControls}
      </View>
      {overlay && <View style={[StyleSheet.absoluteFill, styles.overlay]}>{overlay}</View>}
    </>
  );
}

/** Shows the whole picture, or crops it to `settings.aspectRatio` if that is set. */
function Picture() {
  const { settings, videoPlayerController } = useControlledVideo()!;
  const [{ width, height }, measure] = useSize();
  const { aspectRatio } = settings;
  if (!aspectRatio) return <VideoPlayerView player={videoPlayerController} />;
  // Picks the side that limits the largest box of this ratio. In a frame of 400 × 300, ratio 1
  // takes the height and gives 300 × 300, while ratio 2 takes the width and gives 400 × 200.
  // Before the first layout both sides are 0, so nothing is visible.
  const side = width / height > aspectRatio ? { height } : { width };
  return (
    <View style={styles.frame} onLayout={measure}>
      <View style={{ ...side, aspectRatio }}>
        <VideoPlayerView player={videoPlayerController} fit="cover" />
      </View>
    </View>
  );
}

/**
 * Starts at 0 × 0; the second item has to be passed to the `onLayout` of the view to be measured.
 */
function useSize() {
  const [size, setSize] = useState({ width: 0, height: 0 });
  return [size, (event: LayoutChangeEvent) => setSize(event.nativeEvent.layout)] as const;
}

/**
 * The cast lets Reanimated's transition keys past the style types. `box-none` lets touches beside
 * the overlay's content reach the controls beneath.
 */
const styles = StyleSheet.create({
  player: { flex: 1, overflow: 'hidden', backgroundColor: AppColors.black },
  picture: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    transitionProperty: 'height',
    transitionDuration: TRANSFORM_DURATION,
  } as object,
  frame: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  overlay: { pointerEvents: 'box-none' },
});
