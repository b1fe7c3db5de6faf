import { type ReactNode, use, useEffect, useEffectEvent, useReducer, useRef, useState } from 'react';
import { Platform, StyleSheet, View } from 'react-native';

import { appLife } from '@/platform/app/app_life';
import { followAbsence } from '@/platform/app/on_return';
import { touches } from '@/platform/input/touches';
import { hearing, type Place } from '@/platform/media/sound/hearing';
import { VideoPlayerController, VideoPlayerView } from '@/platform/media/video_player';
import { FarPageContext } from '@/platform/view/far_page';

interface Props {
  url: string;
  place: Place;
  fit?: 'cover' | 'fill';
  /** Stands there until there is a picture; left out, what lies below shows. */
  waiting?: ReactNode;
  /** There is a picture. */
  onStarted?: () => void;
  /** Each report of the player from then on, as long as it plays. */
  onPlaying?: () => void;
  /** The stream has ended, or cannot be had. */
  onStopped?: () => void;
}

/** iPhones play no FLV; the servers offer each stream as a list of pieces too. */
const playable = (url: string) => (Platform.OS === 'ios' ? url.replace(/\.flv(?=\?|$)/, '.m3u8') : url);

/**
 * Milliseconds for which a live may stand in all. It goes on from where it has stopped, ever further behind its room. After a
 * long gap in the network an iPhone does not go on at all.
 */
const MOST_BEHIND = 10_000;

/** How often a live that has been seen is asked for again, and after how many milliseconds. A minute is a long tunnel. */
const TRIES = 20;
const PAUSE = 3000;

/** Calls `onOver` once a live has stood for too long; the returned function hears whether it waits for data, and where. */
function watchDelay(onOver: () => void) {
  let left = MOST_BEHIND;
  let since = 0;
  let place = 0;
  let timer: ReturnType<typeof setTimeout> | undefined;
  return (isWaiting: boolean, position = place) => {
    // An iPhone may say that it waits while the picture moves, and nothing more once that stands.
    const hasMoved = position !== place;
    place = position;
    if (isWaiting ? timer && !hasMoved : !timer) return;
    clearTimeout(timer);
    if (timer && !hasMoved) left -= Date.now() - since;
    since = Date.now();
    timer = isWaiting ? setTimeout(onOver, left) : undefined;
  };
}

/**
 * On a phone a live would go on from the picture that its user has left. Answers whether she looks at another app; until her
 * return that counts as true.
 */
function useReturn(onReturn: () => void) {
  const isAway = useRef(false);
  useEffect(() => {
    if (Platform.OS === 'web') return;
    isAway.current = appLife.state === 'paused';
    return followAbsence(it => {
      isAway.current = it;
      if (!it) onReturn();
    });
  }, [onReturn]);
  return isAway;
}

/** An iPhone's lives stand while their user records a voice. Calls `onOver` when one has done so for too long. */
function watchRecordings(onOver: () => void) {
  let since: number | null = null;
  return hearing.addListener(() => {
    if (hearing.areVideosResting) return void (since ??= Date.now());
    if (since !== null && Date.now() - since > MOST_BEHIND) onOver();
    since = null;
  });
}

/** Plays a live room for as long as it is on the screen. */
export function LiveStream({ url, place, fit = 'cover', waiting, onStarted, onPlaying, onStopped }: Props) {
  const [running, setRunning] = useState<VideoPlayerController | null>(null);
  /** With each round the stream is opened anew, at its present picture. */
  const [round, renew] = useReducer((it: number) => it + 1, 0);
  const isAway = useReturn(renew);
  const isFar = use(FarPageContext);
  const triesLeft = useRef(0);
  const started = useEffectEvent(() => onStarted?.());
  const playing = useEffectEvent(() => onPlaying?.());
  const stopped = useEffectEvent(() => onStopped?.());

  useEffect(() => {
    if (isFar) return;
    if (hearing.areVideosResting) return hearing.addListener(() => hearing.areVideosResting || renew());
    const player = new VideoPlayerController(playable(url), place);
    const noteDelay = watchDelay(renew);
    let state: 'waiting' | 'started' | 'stopped' = 'waiting';
    let retry: ReturnType<typeof setTimeout> | undefined;
    let stoodSince: number | null = null;
    const end = () => {
      // What the system drops meanwhile is opened anew anyway.
      if (state === 'stopped' || isAway.current) return;
      const wasSeen = state === 'started';
      state = 'stopped';
      setRunning(null);
      if (wasSeen || !triesLeft.current) return stopped();
      triesLeft.current--;
      retry = setTimeout(renew, PAUSE);
    };
    const stop = player.addListener(() => {
      const { duration, position, isPlaying, isBuffering, errorDescription } = player.value;
      if (errorDescription !== null || (duration !== null && position > 0 && position >= duration)) {
        end();
      } else if (state === 'waiting' && isPlaying && !isBuffering && duration !== null) {
        state = 'started';
        triesLeft.current = TRIES;
        setRunning(player);
        started();
      }
      if (state === 'started') {
        // Many headphones pause what plays while they are taken off.
        if (!isPlaying) stoodSince ??= Date.now();
        else if (stoodSince !== null && Date.now() - stoodSince > MOST_BEHIND) return renew();
        else stoodSince = null;
        if (isPlaying) playing();
      }
      noteDelay(state === 'started' && isBuffering, position);
    });
    player.initialize().catch(end);
    // It counts from now on: a pause between two lives would give the phone's sound back to other apps.
    void player.play();
    // A phone call that rings pauses it for good, and no button would play it again.
    const stopListening = touches.listen(() => {
      if (!player.isWanted || player.value.isPlaying) return;
      if (state === 'started') renew();
      else void player.play();
    });
    const stopHearing = watchRecordings(renew);
    return () => {
      stop();
      stopHearing();
      noteDelay(false);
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
