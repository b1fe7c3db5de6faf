import { createAudioPlayer, setAudioModeAsync } from 'expo-audio';

/** Plays the sound at an address once, until the returned function is called. `onEnd` also hears of a failure. */
export function playSound(address: string, onEnd: () => void): () => void {
  const player = createAudioPlayer({ uri: address });
  let isWanted = true;
  const subscription = player.addListener('playbackStatusUpdate', ({ didJustFinish, error }) => {
    if (didJustFinish || error) onEnd();
  });
  // Without this, an iPhone stays mute when it is set to silent.
  void setAudioModeAsync({ playsInSilentMode: true, allowsRecording: false })
    .then(() => isWanted && player.play())
    .catch(() => isWanted && onEnd());
  return () => {
    isWanted = false;
    subscription.remove();
    player.pause();
    player.remove();
  };
}
