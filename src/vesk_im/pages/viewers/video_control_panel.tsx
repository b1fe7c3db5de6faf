import { useEffect, useMemo, useState } from 'react';
import { ActivityIndicator, Platform, StyleSheet, Text, View, type ViewProps } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { h, scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { doubleTaps } from '@/vesk_base/router/double_taps';
import { useSelector } from '@/vesk_base/widgets/provider_widget';
import { ImageButton } from '@/video_controls/image_button';
import { playOrPause } from '@/video_controls/play_or_pause';
import { useControlledVideo } from '@/video_controls/use_controlled_video';
import { VideoErrorView } from '@/video_controls/video_error_view';

import { imContext } from '../../im_context';
import { R } from '../../res/r';
import { BottomBar } from './video_panel_bar';
import { clockText, VideoPanelModel } from './video_panel_model';

const SLOP: [number, number] = [-10, 10];

/** The controls over a video, which a tap shows or hides. With `onBack`, they have a back button. */
export function VideoControlPanel({ onBack }: { onBack?: () => void }) {
  const controlled = useControlledVideo()!;
  const player = controlled.videoPlayerController;
  const model = useMemo(() => new VideoPanelModel(player), [player]);
  useEffect(() => () => model.dispose(), [model]);

  const { top } = useSafeAreaInsets();
  const isFullScreen = useSelector(controlled, it => it.isFullScreen);
  const hasFailed = useSelector(player, it => it.value.errorDescription !== null);
  const isPreparing = useSelector(player, it => it.value.duration === null) && !hasFailed;
  const isStalled = useSelector(player, it => it.value.isBuffering) && !hasFailed;
  const isHidden = useSelector(model, it => it.isHidden);
  return (
    <>
      <TouchLayer model={model} />
      <View style={[StyleSheet.absoluteFill, styles.passing]}>
        {hasFailed && <VideoErrorView size={30} color="#FFFFFF99" onRetry={() => void playOrPause(player)} />}
      </View>
      <View style={[StyleSheet.absoluteFill, styles.status]}>
        {(isPreparing || isStalled) && <ActivityIndicator size={30} color={AppColors.white} />}
        <LevelIndicator model={model} />
        <SeekPreview model={model} />
      </View>
      {onBack && !isFullScreen && (
        // Also visible until the video appears: on an empty page, the user would not know to tap for the back button.
        <Fading isHidden={isHidden && !hasFailed && !isPreparing} style={[styles.back, { top: top + w(1) }]}>
          <ImageButton
            name="返回"
            image={R.libAssetsLiveIcVideoPlayBack}
            package="vesk_im"
            size={36}
            padding={0}
            onPress={onBack}
          />
        </Fading>
      )}
      <Fading isHidden={isHidden} style={styles.bottom}>
        <BottomBar model={model} />
      </Fading>
    </>
  );
}

function Fading({
  isHidden,
  style,
  children,
}: { isHidden: boolean } & Pick<ViewProps, 'style' | 'children'>) {
  return (
    <Animated.View
      aria-hidden={isHidden}
      style={[styles.fading, style, { opacity: isHidden ? 0 : 1, pointerEvents: isHidden ? 'none' : 'auto' }]}
    >
      {children}
    </Animated.View>
  );
}

/** Handles taps, and drags for brightness and volume. On a rotated video, the drags run across the screen. */
function TouchLayer({ model }: { model: VideoPanelModel }) {
  const controlled = useControlledVideo()!;
  const isTurned = useSelector(controlled, it => it.isTurned);
  const isHidden = useSelector(model, it => it.isHidden);
  const [{ width, height }, setSize] = useState({ width: 1, height: 1 });
  const tap = () => Gesture.Tap().runOnJS(true).maxDistance(20);

  const doubleTap = tap()
    .numberOfTaps(2)
    .maxDelay(250)
    .onStart(() => void playOrPause(controlled.videoPlayerController));
  const drag = Gesture.Pan()
    .runOnJS(true)
    // For a rotated view, `x` and `y` are relative to the screen in browsers, but to the view itself on phones.
    .onStart(({ x, y }) => void model.startLevelDrag(isTurned && Platform.OS === 'web' ? y : x, width))
    .onChange(({ changeX, changeY }) => model.dragLevel((isTurned ? -changeX : changeY) / height))
    .onEnd(() => model.endLevelDrag());
  if (isTurned) drag.activeOffsetX(SLOP).failOffsetY(SLOP);
  else drag.activeOffsetY(SLOP).failOffsetX(SLOP);

  const singleTap = tap().onStart(() => !doubleTaps.isSecondHalf && model.toggle());
  return (
    <GestureDetector gesture={Gesture.Race(drag, Gesture.Exclusive(doubleTap, singleTap))}>
      <View
        collapsable={false}
        // Without this, a phone's screen reader would find nothing on the page while the buttons are hidden.
        accessible={Platform.OS !== 'web'}
        accessibilityLabel={isHidden ? '显示按钮' : '隐藏按钮'}
        style={StyleSheet.absoluteFill}
        onLayout={it => setSize(it.nativeEvent.layout)}
      />
    </GestureDetector>
  );
}

function LevelIndicator({ model }: { model: VideoPanelModel }) {
  const held = useSelector(model, it => (it.showsLevel ? it.held : null));
  if (!held) return null;
  return (
    <View style={styles.level}>
      <Text style={styles.text}>{held.kind === 'volume' ? '音量' : '亮度'}</Text>
      <View style={styles.track}>
        <View style={{ width: `${held.value * 100}%`, backgroundColor: imContext.primaryColor }} />
      </View>
    </View>
  );
}

function SeekPreview({ model }: { model: VideoPanelModel }) {
  const position = useSelector(model, it => it.seekPosition);
  const { duration } = useControlledVideo()!.videoPlayerController.value;
  if (position === null) return null;
  return (
    <View style={styles.preview}>
      <Text style={styles.text}>
        <Text style={{ color: imContext.primaryColor }}>{clockText(position)}</Text>/
        {clockText(duration ?? 0)}
      </Text>
    </View>
  );
}

const styles = scaledStyles(() => ({
  passing: { pointerEvents: 'box-none' },
  status: { alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
  fading: {
    position: 'absolute',
    transitionProperty: 'opacity',
    transitionDuration: 300,
    transitionTimingFunction: 'linear',
  } as object,
  back: { left: w(8) },
  bottom: { left: 0, right: 0, bottom: 0 },
  text: { fontSize: sp(14), color: AppColors.white },
  level: {
    position: 'absolute',
    flexDirection: 'row',
    alignItems: 'center',
    gap: w(10),
    paddingHorizontal: w(16),
    paddingVertical: w(10),
    borderRadius: w(8),
    backgroundColor: '#0000007F',
  },
  track: { width: w(100), height: 3, flexDirection: 'row', backgroundColor: '#FFFFFF66' },
  preview: {
    position: 'absolute',
    minWidth: h(144),
    height: h(40),
    paddingHorizontal: w(16),
    borderRadius: w(25),
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#0000007F',
  },
}));
