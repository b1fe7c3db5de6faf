import { createAudioPlayer } from 'expo-audio';

import { audioMode } from './audio_mode';
import { headphones } from './headphones';

/** Plays the sound at an address once, until the returned function is called. `onEnd` also hears of a failure. */
export function playSound(address: string, onEnd: () => void): () => void {
  // By its end a voice would silence the video beside it.
  const player = createAudioPlayer({ uri: address }, { keepAudioSessionActive: true });
  let isWanted = true;
  let hasPlayed = false;
  const subscription = player.addListener(
    'playbackStatusUpdate',
    ({ didJustFinish, error, playing, isBuffering }) => {
      // Earphones that are pulled out and other apps pause it for good.
      const isInterrupted = hasPlayed && !playing && !isBuffering;
      hasPlayed ||= playing;
      if (didJustFinish || error || isInterrupted) onEnd();
    },
  );
  const stopWatching = headphones.onGone(onEnd);
  void audioMode
    .play({ isAlone: false })
    .then(() => isWanted && player.play())
    .catch(() => isWanted && onEnd());
  return () => {
    isWanted = false;
    subscription.remove();
    stopWatching();
    player.pause();
    player.remove();
    player.release();
  };
}
