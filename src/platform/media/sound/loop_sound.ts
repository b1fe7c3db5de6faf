import { createAudioPlayer } from 'expo-audio';

import type { PackagedFile } from '../../app/assets';

/** Plays a packaged sound again and again until the returned function is called. */
export function loopSound(file: PackagedFile): () => void {
  const player = createAudioPlayer(file);
  player.loop = true;
  player.play();
  return () => {
    player.pause();
    player.remove();
  };
}
