/*
 * Renders a play or pause button, a seek slider, the times and a full-screen button from the
 * current value of the player. A drag is held in local state and reaches the player as one seek
 * when it ends. Pausing and seeking go straight to the player, while starting and expanding are
 * left to the parent's callbacks.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { Pressable, StyleSheet, Text } from 'react-native';
import { Path, Svg } from 'react-native-svg';

import type { VideoPlayerController } from '@/platform/media/video_player';
import { AppColors } from '@/vesk_base/res/app_colors';
import { useSelector } from '@/vesk_base/widgets/provider_widget';
import { AliyunSlider } from '@/video_controls/aliyun_slider';

import { FormatterUtils } from '../../../utils/formatter_utils';

interface Props {
  player: VideoPlayerController;
  onPlay: () => void;
  onExpand: () => void;
}

/**
 * The outlines are drawn in a box of 24 by 24, which has to match the `viewBox` in `Button`.
 */
const PLAY = 'M8 6.8v10.4a1 1 0 0 0 1.5.8l8.2-5.2a1 1 0 0 0 0-1.6L9.5 6A1 1 0 0 0 8 6.8Z';
const PAUSE = 'M6 5h4v14H6ZM14 5h4v14h-4Z';
const EXPAND = 'M5 5h5v2H7v3H5ZM14 5h5v5h-2V7h-3ZM5 14h2v3h3v2H5ZM17 14h2v5h-5v-2h3Z';

/** The controls at the bottom of a check item's video. */
export function DetailControlBar({ player, onPlay, onExpand }: Props) {
  const { position, duration, buffered, isPlaying } = useSelector(player, it => it.value);
  /** Set while the user drags the slider, which then follows the finger and not the playback position. */
  const [drag, setDrag] = useState<{ from: number; to: number } | null>(null);
  // An unknown, zero or infinite duration becomes 1, so the slider keeps a finite range above
  // zero.
  const max = duration && Number.isFinite(duration) ? duration : 1;
  // During a drag the text stays at the time where the drag began: dragged from 5000 to 30000, the
  // thumb is at 30000 and the text still shows 5000.
  const times = [drag?.from ?? position, max].map(it => FormatterUtils.getTimeformatByMs(it));

  // The drag state is cleared only after the seek has finished; cleared earlier, the thumb could
  // jump back to the old position for a moment.
  return (
    <LinearGradient colors={['#00000000', '#00000066']} style={styles.bar}>
      {isPlaying ? (
        <Button label="暂停" path={PAUSE} size={20} onPress={() => void player.pause()} />
      ) : (
        <Button label="播放" path={PLAY} size={20} onPress={onPlay} />
      )}
      <AliyunSlider
        value={Math.min(drag?.to ?? position, max)}
        bufferValue={Math.min(buffered.at(-1)?.end ?? 0, max)}
        max={max}
        activeColor="#34C4C4"
        thumbColor={AppColors.white}
        bufferColor={AppColors.white}
        onChangeStart={from => setDrag({ from, to: from })}
        // The keyboard and screen readers change the value without a drag.
        onChanged={to => (drag ? setDrag({ ...drag, to }) : void player.seekTo(to))}
        onChangeEnd={to => void player.seekTo(to).then(() => setDrag(null))}
        style={styles.slider}
      />
      <Text style={styles.time}>{times.join(' / ')}</Text>
      <Button label="全屏" path={EXPAND} size={24} onPress={onExpand} />
    </LinearGradient>
  );
}

/**
 * The padding of 8 belongs to the pressable area, so an icon of size 20 reacts within 36 by 36.
 */
const Button = ({
  label,
  path,
  size,
  onPress,
}: {
  label: string;
  path: string;
  size: number;
  onPress: () => void;
}) => (
  <Pressable accessibilityRole="button" accessibilityLabel={label} onPress={onPress} style={styles.button}>
    <Svg width={size} height={size} viewBox="0 0 24 24">
      <Path d={path} fill={AppColors.white} />
    </Svg>
  </Pressable>
);

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', paddingLeft: 2 },
  button: { padding: 8 },
  slider: { flex: 1, width: 'auto' },
  time: { color: AppColors.white, fontSize: 11, fontVariant: ['tabular-nums'] },
});
