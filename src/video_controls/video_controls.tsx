import { LinearGradient } from 'expo-linear-gradient';
import { type ReactNode, useEffect, useMemo, useRef } from 'react';
import { Pressable, StyleSheet, Text, View, type ViewProps } from 'react-native';
import Animated from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { listenToMouseMoves } from '@/platform/input/mouse_moves';
import { w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import { useSelector } from '@/vesk_base/widgets/provider_widget';
import type { ControlledVideoController } from './controlled_video_controller';
import { ImageButton } from './image_button';

import { MutantVideoLoadingWidget } from './mutant_video_loading_widget';
import { useControlledVideo } from './use_controlled_video';
import { VideoControlsModel } from './video_controls_model';
import { VideoErrorView } from './video_error_view';
import { VideoProgressBar } from './video_progress_bar';
import { VideoProgressColors } from './video_progress_colors';
import { formatDuration } from './video_utils';

const BAR_HEIGHT = 48;
const BUTTON_PLACE = 41;

export const PROGRESS_COLORS = new VideoProgressColors({
  playedColor: AppColors.theme,
  bufferedColor: AppColors.white,
  handleColor: AppColors.white,
  backgroundColor: '#FFFFFF33',
});

/** Asset names of the buttons' images. */
export interface ControlImages extends Record<'play' | 'pause' | 'expand' | 'collapse', string> {
  package?: string;
  /** For the button in the middle of a paused video, and of one that has ended. */
  largePlay?: string;
  largeAgain?: string;
}

interface Look {
  images: ControlImages;
  /** Spinner for a video that buffers. */
  loading?: ReactNode;
  /** The large button's icon if `images` has none for it. */
  largeIcon?: (isFinished: boolean) => ReactNode;
  /** True: a translucent strip stays where the bar has faded out. */
  hasStrip?: boolean;
  /** Size of the bar's two icons, in units of the design frame. */
  buttonSize?: number;
}

interface PartProps extends Look {
  controlled: ControlledVideoController;
  model: VideoControlsModel;
}

/** The `customControls` for a `ControlledVideoController`. */
export function VideoControls(look: Look) {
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
    <Controls {...look} controlled={controlled} model={model} />
  );
}

function Controls(props: PartProps) {
  const { controlled, model, hasStrip } = props;
  const { bottom } = useSafeAreaInsets();
  const area = useRef<View>(null);
  const isHidden = useSelector(model, it => it.isHidden);
  const isFullScreen = useSelector(controlled, it => it.isFullScreen);
  useEffect(() => listenToMouseMoves(area.current!, model.cancelAndRestart), [model]);
  return (
    <Pressable
      ref={area}
      accessible={false}
      tabIndex={-1}
      style={[styles.area, { top: w(isFullScreen ? 20 : 100) }]}
      onPress={model.cancelAndRestart}
    >
      <View
        style={styles.fill}
        // Tabbing through the buttons with a keyboard shows them.
        {...({ onKeyUp: () => model.isHidden && model.cancelAndRestart() } as ViewProps)}
      >
        <HitArea {...props} />
        {hasStrip && !controlled.isTurned && <View style={[styles.strip, { bottom }]} />}
        <View style={{ pointerEvents: isHidden ? 'none' : 'auto' }}>
          <Fading isHidden={isHidden}>
            <BottomBar {...props} />
          </Fading>
        </View>
      </View>
    </Pressable>
  );
}

/** The area above the bar, with a large play button in its middle while the video is paused. */
function HitArea({ controlled, model, images, loading, largeIcon }: PartProps) {
  const isLoading = useSelector(
    controlled.videoPlayerController,
    ({ value }) => value.isBuffering || (!value.isPlaying && value.duration === null),
  );
  const isPlaying = useSelector(controlled.videoPlayerController, it => it.value.isPlaying);
  const isFinished = useSelector(controlled.videoPlayerController, () => model.isFinished);
  const isDragging = useSelector(model, it => it.isDragging);
  if (isLoading) return loading ?? <MutantVideoLoadingWidget />;
  const large = isFinished ? images.largeAgain : images.largePlay;
  return (
    <Pressable accessible={false} tabIndex={-1} style={styles.hitArea} onPress={model.tapPicture}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={isPlaying ? '暂停' : '播放'}
        style={{ padding: w(10) }}
        onPress={model.tapLargeButton}
      >
        {/* Only the icon fades: the button has to work unseen, and iOS sends no touches to a view of opacity 0. */}
        <Fading isHidden={isPlaying || isDragging}>
          {large
            ? ImageUtil.loadAssetImage(large, { width: w(56), height: w(56), package: images.package })
            : largeIcon?.(isFinished)}
        </Fading>
      </Pressable>
    </Pressable>
  );
}

function BottomBar({ controlled, model, images, buttonSize = 21 }: PartProps) {
  const { bottom } = useSafeAreaInsets();
  const { videoPlayerController, isFullScreen, isTurned } = controlled;
  const { duration, position, isPlaying, size } = useSelector(videoPlayerController, it => it.value);
  const button = { size: buttonSize, padding: (BUTTON_PLACE - buttonSize) / 2 };
  const hasBacking = !isFullScreen || size.width < size.height;
  return (
    <View
      style={{
        paddingBottom: isTurned ? w(6) : bottom,
        backgroundColor: hasBacking ? AppColors.black : undefined,
      }}
    >
      {isTurned && <LinearGradient colors={['#00000000', '#00000099']} style={styles.shade} />}
      <View style={[styles.bar, { paddingHorizontal: w(4) }, !isTurned && styles.black]}>
        <ImageButton
          name={isPlaying ? '暂停' : '播放'}
          image={isPlaying ? images.pause : images.play}
          package={images.package}
          {...button}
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
          image={isFullScreen ? images.collapse : images.expand}
          package={images.package}
          {...button}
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
  strip: { position: 'absolute', left: 0, right: 0, height: BAR_HEIGHT, backgroundColor: '#0000004D' },
  // Extends over the margins beside the controls of a rotated player.
  shade: { position: 'absolute', top: -24, bottom: 0, left: -50, right: -50, pointerEvents: 'none' },
  black: { backgroundColor: AppColors.black },
  clock: { marginLeft: 12, fontSize: 12, color: AppColors.white, fontVariant: ['tabular-nums'] },
  fading: {
    transitionProperty: 'opacity',
    transitionDuration: 300,
    transitionTimingFunction: 'linear',
  } as object,
});
