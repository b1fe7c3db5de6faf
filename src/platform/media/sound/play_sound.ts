import { createAudioPlayer } from 'expo-audio';

import { audioMode } from './audio_mode';

/** Plays the sound at an address once, until the returned function is called. `onEnd` also hears of a failure. */
export function playSound(address: string, onEnd: () => void): () => void {
  const player = createAudioPlayer({ uri: address });
  let isWanted = true;
  const subscription = player.addListener('playbackStatusUpdate', ({ didJustFinish, error }) => {
    if (didJustFinish || error) onEnd();
  });
  void audioMode
    .play({ isAlone: false })
    .then(() => isWanted && player.play())
    .catch(() => isWanted && onEnd());
  return () => {
    isWanted = false;
    subscription.remove();
    player.pause();
    player.remove();
  };
}
