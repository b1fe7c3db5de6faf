/*
 * Draws the bottom row of a video's controls and turns drags on its progress bar into seeks.
 * Playback state comes from the player of the controlled video, while the target of a drag lives
 * in the panel model; both are read through `useSelector`. A drag only moves that target with
 * `dragSeek`, and `endSeek` passes it on to the player and clears it. While a target is set, the
 * bar shows it in place of the playback position, but the clock goes on showing the playback
 * position.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { Text, View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { clamp } from '@/platform/clamp';
import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { useSelector } from '@/vesk_base/widgets/provider_widget';
import { barInput } from '@/video_controls/bar_input';
import { ImageButton } from '@/video_controls/image_button';
import { playOrPause } from '@/video_controls/play_or_pause';
import { useBarPan } from '@/video_controls/use_bar_pan';
import { useControlledVideo } from '@/video_controls/use_controlled_video';

import { imContext } from '../../im_context';
import { R } from '../../res/r';
import { clockText, type VideoPanelModel } from './video_panel_model';

/**
 * Spread into both image buttons so that they stay the same size. `package` is the name under
 * which `registerImAssets` registers the images.
 */
const BUTTON = { package: 'vesk_im', size: 36, padding: 0 };
/**
 * Radius of the thumb. The thumb is twice as wide and is shifted left by this amount, so its
 * centre marks the played share.
 */
const THUMB = 6;

/** The bottom row of the controls. A live stream has neither a progress bar nor a time. */
export function BottomBar({ model }: { model: VideoPanelModel }) {
  // The row must be rendered where the hook finds a controlled video, since the next line already
  // reads from it.
  const controlled = useControlledVideo()!;
  const player = controlled.videoPlayerController;
  const { duration, position, buffered, isPlaying } = useSelector(player, it => it.value);
  const isFullScreen = useSelector(controlled, it => it.isFullScreen);
  // Keeps the row above the bottom inset of the screen. While `isTurned` is set, the margin is 0
  // instead.
  const { bottom } = useSafeAreaInsets();
  // The progress bar and the clock need a finite duration other than 0; with 0, NaN or Infinity
  // only the two buttons remain. `SeekBar` relies on this, because it divides by the duration. The
  // buffered mark is the end of the last buffered range, or 0 when there is no range yet.
  return (
    <LinearGradient
      colors={['#00000000', '#0000007F']}
      style={[styles.bar, { marginBottom: controlled.isTurned ? 0 : bottom }]}
    >
      <ImageButton
        {...BUTTON}
        name={isPlaying ? '暂停' : '播放'}
        image={isPlaying ? R.libAssetsFileIcLivePlayOpen : R.libAssetsFileIcLivePlayStop}
        onPress={() => void playOrPause(player)}
      />
      {!!duration && Number.isFinite(duration) && (
        <>
          <SeekBar {...{ model, duration, position }} buffered={buffered.at(-1)?.end ?? 0} />
          <Text style={styles.clock}>{`${clockText(position)}/${clockText(duration)}`}</Text>
        </>
      )}
      <ImageButton
        {...BUTTON}
        name={isFullScreen ? '退出全屏' : '全屏'}
        image={isFullScreen ? R.libAssetsFileIcLiveQuanpingNormalStop : R.libAssetsFileIcLiveQuanpingNormal}
        onPress={() => controlled.toggleFullScreen()}
      />
    </LinearGradient>
  );
}

/**
 * The times are in milliseconds, like the model's `seekPosition`. `buffered` is a point on the
 * time line, not a length.
 */
interface SeekBarProps {
  model: VideoPanelModel;
  duration: number;
  position: number;
  buffered: number;
}

/** Reacts to drags, not to taps. The video seeks when the finger is lifted, and plays on until then. */
function SeekBar({ model, duration, position, buffered }: SeekBarProps) {
  // Starts at 1 and not 0, so that a drag before the first layout does not divide by zero.
  const [width, setWidth] = useState(1);
  const wanted = useSelector(model, it => it.seekPosition);
  // The clamp keeps the marks inside the bar, even if a reported time runs past the duration.
  const shareOf = (time: number) => clamp(time / duration, 0, 1);
  const drag = useBarPan({
    isEnabled: true,
    // Converts a place on the bar to a time, with `shareOf` limiting it to the video. On a bar 200
    // wide and a video of 60000 ms, place 50 gives 15000. Place 250 would give 75000, which is
    // clamped to share 1 and so to 60000.
    onMove: place => model.dragSeek(shareOf((place / width) * duration) * duration),
    onEnd: () => model.endSeek(),
  });
  // A step has no lifted finger to finish it, so it sets the target and seeks at once. Going
  // through `dragSeek` also restarts the timer that hides the controls.
  const step = (share: number) => {
    model.dragSeek(share * duration);
    model.endSeek();
  };
  // `??` and not `||`, because a target of 0, the start of the video, is valid and must not fall
  // back to the playback position.
  const played = shareOf(wanted ?? position);
  const backgroundColor = imContext.primaryColor;
  // Later siblings are drawn over earlier ones, so the order is track, buffered part, played part,
  // thumb. Swapping the buffered and played lines would cover the progress.
  return (
    <GestureDetector gesture={drag}>
      <View
        {...barInput('播放进度', played, step)}
        style={styles.touch}
        onLayout={event => setWidth(event.nativeEvent.layout.width)}
      >
        <View style={[styles.line, styles.track]} />
        <View style={[styles.line, styles.buffered, { width: `${shareOf(buffered) * 100}%` }]} />
        <View style={[styles.line, { width: `${played * 100}%`, backgroundColor }]} />
        <View style={[styles.thumb, { left: `${played * 100}%`, backgroundColor }]} />
      </View>
    </GestureDetector>
  );
}

/**
 * The touch area fills the height of the row's content although the line is only 2 thick, which
 * makes it easier to hit. Its side margins, 9 and 12 before scaling, exceed the thumb's radius of
 * 6, so the thumb stays clear of the clock and the play button at 0% and 100%.
 */
const styles = scaledStyles(() => ({
  bar: {
    height: 45,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 8 + w(8),
    paddingBottom: 5,
  },
  clock: { fontSize: 12, color: AppColors.white, fontVariant: ['tabular-nums'] },
  touch: { flex: 1, height: '100%', justifyContent: 'center', marginLeft: 3 + THUMB, marginRight: 2 * THUMB },
  line: { position: 'absolute', height: 2, borderRadius: 1 },
  track: { width: '100%', backgroundColor: '#8F97A0' },
  buffered: { backgroundColor: AppColors.white },
  thumb: {
    position: 'absolute',
    width: 2 * THUMB,
    height: 2 * THUMB,
    marginLeft: -THUMB,
    borderRadius: THUMB,
  },
}));
