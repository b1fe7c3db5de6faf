import { createAudioPlayer } from 'expo-audio';

import type { PackagedFile } from '../../app/assets';

/** Plays a packaged sound again and again until the returned function is called. */
export function loopSound(file: PackagedFile): () => void {
  // By its end the ring tone would take the sound of the talk along.
  const player = createAudioPlayer(file, { keepAudioSessionActive: true });
  player.loop = true;
  player.play();
  return () => {
    player.pause();
    player.remove();
    player.release();
  };
}
