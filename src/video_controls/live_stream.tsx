import { type ReactNode, use, useEffect, useEffectEvent, useReducer, useRef, useState } from 'react';
import { Platform, StyleSheet, View } from 'react-native';

import { appLife } from '@/platform/app/app_life';
import { followAbsence } from '@/platform/app/on_return';
import { touches } from '@/platform/input/touches';
import { hearing, type Place } from '@/platform/media/sound/hearing';
import { VideoPlayerController, VideoPlayerView } from '@/platform/media/video_player';
import { DeepPageContext } from '@/platform/view/deep_page';

interface Props {
  url: string;
  place: Place;
  fit?: 'cover' | 'fill';
  /** Shown until there is a picture. */
  waiting?: ReactNode;
  /** Called when the first picture shows. */
  onStarted?: () => void;
  /** Called often: on each update of the player while it plays. */
  onPlaying?: () => void;
  /** Called when the stream has ended or fails to load. */
  onStopped?: () => void;
}

/** iOS plays no FLV; the servers offer each stream as HLS too. */
const playable = (url: string) => (Platform.OS === 'ios' ? url.replace(/\.flv(?=\?|$)/, '.m3u8') : url);

/**
 * Milliseconds that the picture may lag behind the room. A stalled stream resumes where it stopped, so the lag grows
 * with each stall; after a long network gap iOS does not resume it at all.
 */
const MAX_LAG = 10_000;

/** Number of retries if a stream fails to reopen, and milliseconds between them: a minute in all, for a long tunnel. */
const RETRIES = 20;
const RETRY_DELAY = 3000;

type Motion = 'playing' | 'buffering' | 'paused';

/** Reopens a stream whose picture has stood still for `MAX_LAG` in total; a paused one only when it resumes. */
function watchLag(reopen: () => void) {
  let lag = 0;
  let motion: Motion = 'playing';
  let since = 0;
  let timer: ReturnType<typeof setTimeout> | undefined;
  const note = (next: Motion) => {
    clearTimeout(timer);
    if (motion !== 'playing') lag += Date.now() - since;
    [motion, since] = [next, Date.now()];
    if (motion === 'buffering') timer = setTimeout(reopen, MAX_LAG - lag);
    else if (motion === 'playing' && lag > MAX_LAG) reopen();
  };
  return { note, stop: () => clearTimeout(timer) };
}

/**
 * Reopens the stream when the user returns to the app: phones would resume it where it stopped. Returns a ref that is
 * true while the app is in the background.
 */
function useReturn(reopen: () => void) {
  const isAway = useRef(false);
  useEffect(() => {
    if (Platform.OS === 'web') return;
    isAway.current = appLife.state === 'paused';
    return followAbsence(it => {
      isAway.current = it;
      if (!it) reopen();
    });
  }, [reopen]);
  return isAway;
}

/** Plays the stream of a live room while it is mounted. */
export function LiveStream({ url, place, fit = 'cover', waiting, onStarted, onPlaying, onStopped }: Props) {
  const [running, setRunning] = useState<VideoPlayerController | null>(null);
  /** Each round opens the stream anew, at the live edge. */
  const [round, reopen] = useReducer((it: number) => it + 1, 0);
  const isAway = useReturn(reopen);
  const isFar = use(DeepPageContext);
  const retriesLeft = useRef(0);
  const started = useEffectEvent(() => onStarted?.());
  const playing = useEffectEvent(() => onPlaying?.());
  const stopped = useEffectEvent(() => onStopped?.());

  useEffect(() => {
    if (isFar) return;
    if (hearing.mustVideosPause) return hearing.addListener(() => hearing.mustVideosPause || reopen());
    const player = new VideoPlayerController(playable(url), place);
    const lag = watchLag(reopen);
    let state: 'waiting' | 'started' | 'stopped' = 'waiting';
    let retry: ReturnType<typeof setTimeout> | undefined;
    const end = () => {
      // In the background the system may drop the connection; on return the stream is reopened anyway.
      if (state === 'stopped' || isAway.current) return;
      const wasSeen = state === 'started';
      state = 'stopped';
      setRunning(null);
      if (wasSeen || !retriesLeft.current) return stopped();
      retriesLeft.current--;
      retry = setTimeout(reopen, RETRY_DELAY);
    };
    const stop = player.addListener(() => {
      const { duration, position, isPlaying, isBuffering, errorDescription } = player.value;
      if (errorDescription !== null || (duration !== null && position > 0 && position >= duration)) {
        end();
      } else if (state === 'waiting' && isPlaying && !isBuffering && duration !== null) {
        state = 'started';
        retriesLeft.current = RETRIES;
        setRunning(player);
        started();
      }
      if (state !== 'started') return lag.stop();
      if (isPlaying) playing();
      // Not a stall: headphones may pause a video when taken off, and iOS pauses all during a recording.
      const isPaused = !isPlaying || hearing.mustVideosPause;
      lag.note(isPaused ? 'paused' : isBuffering ? 'buffering' : 'playing');
    });
    player.initialize().catch(end);
    // Called before the stream has loaded: in a silent gap between two streams, other apps' music would resume.
    void player.play();
    // A ringing phone call pauses the stream for good, and there is no play button: any touch resumes it.
    const stopListening = touches.listen(() => {
      if (!player.isWanted || player.value.isPlaying) return;
      if (state === 'started') reopen();
      else void player.play();
    });
    return () => {
      stop();
      lag.stop();
      clearTimeout(retry);
      stopListening();
      setRunning(null);
      player.dispose();
    };
  }, [url, place, round, isAway, isFar]);

  if (!running) return waiting;
  return (
    <View style={StyleSheet.absoluteFill}>
      <VideoPlayerView player={running} fit={fit} />
    </View>
  );
}
