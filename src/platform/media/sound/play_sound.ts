import { createAudioPlayer } from 'expo-audio';

import { audioMode } from './audio_mode';
import { headphones } from './headphones';

/**
 * Plays the sound at a URL once, until the returned function is called. `onEnd` is also called after an error or an
 * interruption.
 */
export function playSound(address: string, onEnd: () => void): () => void {
  // Without this, the end of the sound would deactivate the audio session, and stop a video beside it.
  const player = createAudioPlayer({ uri: address }, { keepAudioSessionActive: true });
  let isWanted = true;
  let hasPlayed = false;
  const subscription = player.addListener(
    'playbackStatusUpdate',
    ({ didJustFinish, error, playing, isBuffering }) => {
      // True if unplugged headphones or another app have paused the player, which does not resume by itself.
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
