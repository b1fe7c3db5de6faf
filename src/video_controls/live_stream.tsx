import { useEffect, useEffectEvent, useState } from 'react';
import { Platform, StyleSheet, View } from 'react-native';

import type { Place } from '@/platform/media/sound/hearing';
import { VideoPlayerController, VideoPlayerView } from '@/platform/media/video_player';

interface Props {
  url: string;
  place: Place;
  fit?: 'cover' | 'fill';
  /** There is a picture. */
  onStarted?: () => void;
  /** Each report of the player from then on, as long as it plays. */
  onPlaying?: () => void;
  /** The stream has ended, or cannot be had. */
  onStopped?: () => void;
}

/** iPhones play no FLV; the servers offer each stream as a list of pieces too. */
const playable = (url: string) => (Platform.OS === 'ios' ? url.replace(/\.flv$/, '.m3u8') : url);

/** Plays a live room for as long as it is on the screen. Until there is a picture, what lies below shows. */
export function LiveStream({ url, place, fit = 'cover', onStarted, onPlaying, onStopped }: Props) {
  const [running, setRunning] = useState<VideoPlayerController | null>(null);
  const started = useEffectEvent(() => onStarted?.());
  const playing = useEffectEvent(() => onPlaying?.());
  const stopped = useEffectEvent(() => onStopped?.());

  useEffect(() => {
    const player = new VideoPlayerController(playable(url), place);
    let state: 'waiting' | 'started' | 'stopped' = 'waiting';
    const end = () => {
      if (state === 'stopped') return;
      state = 'stopped';
      setRunning(null);
      stopped();
    };
    const stop = player.addListener(() => {
      const { duration, position, isPlaying, isBuffering, errorDescription } = player.value;
      if (errorDescription !== null || (duration !== null && position > 0 && position >= duration)) {
        end();
      } else if (state === 'waiting' && isPlaying && !isBuffering && duration !== null) {
        state = 'started';
        setRunning(player);
        started();
      }
      if (state === 'started' && isPlaying) playing();
    });
    const begin = async () => {
      await player.initialize();
      await player.play();
    };
    begin().catch(end);
    return () => {
      stop();
      setRunning(null);
      player.dispose();
    };
  }, [url, place]);

  return (
    running && (
      <View style={StyleSheet.absoluteFill}>
        <VideoPlayerView player={running} fit={fit} />
      </View>
    )
  );
}
