/*
 * Draws a bar along the bottom edge of a video with a play button, progress, a clock and a
 * full-screen button. Playback state comes from the player and the full-screen flag from the
 * surrounding controller, so a change in either renders the bar again. Opening full screen pauses
 * this player, waits until the other page has closed, and then plays again. While the player
 * reports an error, a retry view takes the place of the whole bar.
 */
import { useEffect, useRef } from 'react';
import { Text, View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { useSelector } from '@/vesk_base/widgets/provider_widget';
import { ImageButton } from '@/video_controls/image_button';
import { playOrPause } from '@/video_controls/play_or_pause';
import { useControlledVideo } from '@/video_controls/use_controlled_video';
import { PROGRESS_COLORS } from '@/video_controls/video_controls';
import { VideoErrorView } from '@/video_controls/video_error_view';
import { VideoProgressBar } from '@/video_controls/video_progress_bar';
import { formatDuration } from '@/video_controls/video_utils';

import { R } from '../../res/r';
import { openFullScreen } from './open_full_screen';

/** The control bar of a video within a page, which is always visible. Pass it to a `ControlledVideoController`. */
export function BpVideoControlBar({ videoUrl }: { videoUrl: string }) {
  // The `!` makes it a precondition that a controlled video is available here.
  const controlled = useControlledVideo()!;
  const player = controlled.videoPlayerController;
  // `duration` can be missing, in which case the clock shows it as 0.
  const { duration, position, isPlaying, errorDescription } = useSelector(player, it => it.value);
  const isFullScreen = useSelector(controlled, it => it.isFullScreen);
  // A ref rather than state, because a running `expand` must see a change made during its `await`,
  // and nothing drawn depends on it.
  const isExpanded = useRef(false);

  const expand = async () => {
    // A second tap while the page is open would otherwise push the page twice.
    if (isExpanded.current) return;
    isExpanded.current = true;
    void controlled.pause();
    await openFullScreen(videoUrl);
    // The flag is already false here if the cleanup below ran in the meantime.
    if (!isExpanded.current) return;
    isExpanded.current = false;
    void controlled.play();
  };
  // Prevents `expand` from starting the player after this view has unmounted.
  useEffect(() => () => void (isExpanded.current = false), [controlled]);

  // Must stay below all hooks, since React needs the same hooks in the same order on every render.
  if (errorDescription !== null) return <VideoErrorView onRetry={() => void playOrPause(player)} />;
  return (
    <View style={styles.bar}>
      <ImageButton
        name={isPlaying ? '暂停' : '播放'}
        image={isPlaying ? R.assetsImagesVideoIcPlayOpen : R.assetsImagesVideoIcPlayStop}
        size={36}
        padding={0}
        onPress={() => void playOrPause(player)}
      />
      <VideoProgressBar controller={player} colors={PROGRESS_COLORS} />
      <Text style={styles.clock}>{`${formatDuration(position)} / ${formatDuration(duration ?? 0)}`}</Text>
      <ImageButton
        name={isFullScreen ? '退出全屏' : '全屏'}
        image={
          isFullScreen ? R.assetsImagesVideoIcLiveQuanpingNormalStop : R.assetsImagesVideoIcLiveQuanpingNormal
        }
        size={36}
        padding={0}
        onPress={() => void expand()}
      />
    </View>
  );
}

const styles = scaledStyles(() => ({
  bar: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    height: 48,
    flexDirection: 'row',
    alignItems: 'center',
    paddingLeft: w(8),
    paddingRight: w(4),
  },
  clock: {
    marginLeft: w(12),
    marginRight: w(4),
    fontSize: 12,
    color: AppColors.white,
    fontVariant: ['tabular-nums'],
  },
}));
