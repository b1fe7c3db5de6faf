import { type ReactNode, useEffect, useMemo, useRef } from 'react';
import { Pressable, StyleSheet, Text, View, type ViewProps } from 'react-native';
import Animated from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { listenToMouseMoves } from '@/platform/input/mouse_moves';
import { w } from '@/platform/screen';
import { useSelector } from '@/vesk_base/widgets/provider_widget';
import type { ControlledVideoController } from '@/video_controls/controlled_video_controller';
import { ImageButton } from '@/video_controls/image_button';
import { useControlledVideo } from '@/video_controls/use_controlled_video';
import { VideoProgressColors } from '@/video_controls/video_progress_colors';

import { R } from '../../res/r';
import { AppColors } from '@/vesk_base/res/app_colors';
import { MutantVideoLoadingWidget } from '@/video_controls/mutant_video_loading_widget';
import { VideoControlsModel } from '@/video_controls/video_controls_model';
import { VideoErrorView } from '@/video_controls/video_error_view';
import { VideoProgressBar } from '@/video_controls/video_progress_bar';
import { formatDuration } from '@/video_controls/video_utils';

const BAR_HEIGHT = 48;

export const PROGRESS_COLORS = new VideoProgressColors({
  playedColor: AppColors.theme,
  bufferedColor: AppColors.white,
  handleColor: AppColors.white,
  backgroundColor: '#FFFFFF33',
});

interface PartProps {
  controlled: ControlledVideoController;
  model: VideoControlsModel;
}

/** The controls over a short video, to be handed to a `ControlledVideoController`. */
export function VeskVideoControls() {
  const controlled = useControlledVideo()!;
  const model = useMemo(() => new VideoControlsModel(controlled), [controlled]);
  useEffect(() => {
    model.start();
    return () => model.dispose();
  }, [model]);

  const hasFailed = useSelector(controlled.videoPlayerController, it => it.value.errorDescription !== null);
  return hasFailed ? (
    <VideoErrorView onRetry={model.resume} />
  ) : (
    <Controls controlled={controlled} model={model} />
  );
}

function Controls({ controlled, model }: PartProps) {
  const area = useRef<View>(null);
  const isHidden = useSelector(model, it => it.isHidden);
  const isFullScreen = useSelector(controlled, it => it.isFullScreen);
  useEffect(() => listenToMouseMoves(area.current!, model.cancelAndRestart), [model]);
  return (
    <Pressable
      ref={area}
      accessible={false}
      focusable={false}
      style={[styles.area, { top: w(isFullScreen ? 20 : 100) }]}
      onPress={model.cancelAndRestart}
    >
      <View
        style={[styles.fill, { pointerEvents: isHidden ? 'none' : 'auto' }]}
        // Whoever goes through the buttons with the keyboard has to see them.
        {...({ onKeyUp: () => model.isHidden && model.cancelAndRestart() } as ViewProps)}
      >
        <HitArea controlled={controlled} model={model} />
        <Fading isHidden={isHidden}>
          <BottomBar controlled={controlled} model={model} />
        </Fading>
      </View>
    </Pressable>
  );
}

/** Everything above the bar, with a large button in its middle while the video rests. */
function HitArea({ controlled, model }: PartProps) {
  const isLoading = useSelector(
    controlled.videoPlayerController,
    ({ value }) => value.isBuffering || (!value.isPlaying && value.duration === null),
  );
  const isPlaying = useSelector(controlled.videoPlayerController, it => it.value.isPlaying);
  const isFinished = useSelector(controlled.videoPlayerController, () => model.isFinished);
  const isDragging = useSelector(model, it => it.isDragging);
  if (isLoading) return <MutantVideoLoadingWidget />;
  return (
    <Pressable accessible={false} focusable={false} style={styles.hitArea} onPress={model.tapPicture}>
      <Fading isHidden={isPlaying || isDragging}>
        <ImageButton
          name={isPlaying ? '暂停' : '播放'}
          image={isFinished ? R.assetsImagesVideoIcPlayPause : R.assetsImagesVideoIcPlayReplay}
          size={56}
          onPress={model.playPause}
        />
      </Fading>
    </Pressable>
  );
}

function BottomBar({ controlled, model }: PartProps) {
  const { bottom } = useSafeAreaInsets();
  const { videoPlayerController, isFullScreen, isTurned } = controlled;
  const { duration, position, isPlaying, size } = useSelector(videoPlayerController, it => it.value);
  const hasBacking = !isFullScreen || size.width < size.height;
  return (
    <View
      style={{ paddingBottom: isTurned ? w(6) : bottom, backgroundColor: hasBacking ? '#000000' : undefined }}
    >
      <View style={[styles.bar, { paddingHorizontal: w(4) }, !isTurned && styles.black]}>
        <ImageButton
          name={isPlaying ? '暂停' : '播放'}
          image={isPlaying ? R.assetsImagesVideoIcPlayOpen : R.assetsImagesVideoIcPlayStop}
          size={21}
          onPress={model.playPause}
        />
        <VideoProgressBar
          controller={videoPlayerController}
          colors={PROGRESS_COLORS}
          onDragStart={model.startDrag}
          onDragEnd={model.endDrag}
        />
        <Text style={styles.clock}>{`${formatDuration(position)} / ${formatDuration(duration ?? 0)}`}</Text>
        <ImageButton
          name={isFullScreen ? '退出全屏' : '全屏'}
          image={
            isFullScreen
              ? R.assetsImagesVideoIcLiveQuanpingNormalStop
              : R.assetsImagesVideoIcLiveQuanpingNormal
          }
          size={21}
          onPress={model.toggleFullScreen}
        />
      </View>
    </View>
  );
}

const Fading = ({ isHidden, children }: { isHidden: boolean; children: ReactNode }) => (
  <Animated.View style={[styles.fading, { opacity: isHidden ? 0 : 1 }]}>{children}</Animated.View>
);

const styles = StyleSheet.create({
  area: { position: 'absolute', left: 0, right: 0, bottom: 0 },
  fill: { flex: 1 },
  hitArea: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  bar: { flexDirection: 'row', alignItems: 'center', height: BAR_HEIGHT },
  black: { backgroundColor: '#000000' },
  clock: { marginLeft: 12, fontSize: 12, color: '#FFFFFF', fontVariant: ['tabular-nums'] },
  fading: {
    transitionProperty: 'opacity',
    transitionDuration: 300,
    transitionTimingFunction: 'linear',
  } as object,
});
