import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';

import type { VideoPlayerController } from '@/platform/media/video_player';
import { useSelector } from '@/vesk_base/widgets/provider_widget';
import { barInput } from './bar_input';
import { useBarPan } from './use_bar_pan';
import type { VideoProgressColors } from './video_progress_colors';

interface Props {
  controller: VideoPlayerController;
  colors: VideoProgressColors;
  onDragStart?: () => void;
  onDragEnd?: () => void;
}

const HANDLE = 6;

/** Shows how much of a video has played and loaded. A touch or a drag seeks; the video is paused during a drag. */
export function VideoProgressBar({ controller, colors, onDragStart, onDragEnd }: Props) {
  const { duration, position, buffered } = useSelector(controller, it => it.value);
  const [width, setWidth] = useState(1);
  const wasPlaying = useRef(false);
  const canSeek = duration !== null && Number.isFinite(duration);
  const shareOf = (time: number) => (duration ? Math.min(time / duration, 1) : 0);

  const seekTo = (share: number) => void controller.seekTo(duration! * share);
  const seekToFinger = (place: number) => seekTo(place / width);

  const drag = useBarPan({
    isEnabled: canSeek,
    onDown: seekToFinger,
    onStart() {
      wasPlaying.current = controller.value.isPlaying;
      if (wasPlaying.current) void controller.pause();
      onDragStart?.();
    },
    onMove: seekToFinger,
    onEnd() {
      if (wasPlaying.current) void controller.play();
      onDragEnd?.();
    },
  });

  const played = shareOf(position);
  return (
    <GestureDetector gesture={drag}>
      <View
        {...barInput('播放进度', played, seekTo)}
        style={styles.touch}
        onLayout={event => setWidth(event.nativeEvent.layout.width)}
      >
        <Bar to={1} color={colors.backgroundColor} />
        {canSeek && (
          <>
            {buffered.map(({ start, end }, index) => (
              <Bar key={index} from={shareOf(start)} to={shareOf(end)} color={colors.bufferedColor} />
            ))}
            <Bar to={played} color={colors.playedColor} />
            <View
              style={[styles.handle, { left: `${played * 100}%`, backgroundColor: colors.handleColor }]}
            />
          </>
        )}
      </View>
    </GestureDetector>
  );
}

const Bar = ({ from = 0, to, color }: { from?: number; to: number; color: string }) => (
  <View
    style={[styles.bar, { left: `${from * 100}%`, width: `${(to - from) * 100}%`, backgroundColor: color }]}
  />
);

const styles = StyleSheet.create({
  touch: { flex: 1, height: '100%', userSelect: 'none' },
  bar: { position: 'absolute', top: '50%', height: 2, borderRadius: 4 },
  handle: {
    position: 'absolute',
    top: '50%',
    width: 2 * HANDLE,
    height: 2 * HANDLE,
    borderRadius: HANDLE,
    transform: [{ translateX: -HANDLE }, { translateY: 1 - HANDLE }],
  },
});
