import { createAudioPlayer } from 'expo-audio';

import type { PackagedFile } from '../../app/assets';
import { audioMode } from './audio_mode';
import type { Tone } from './audio_mode_types';

/** Plays a packaged sound again and again until the returned function is called. */
export function loopSound(file: PackagedFile, tone: Tone = {}): () => void {
  // By its end the ring tone would take the sound of the talk along.
  const player = createAudioPlayer(file, { keepAudioSessionActive: true });
  player.loop = true;
  let isWanted = true;
  const start = () => isWanted && player.play();
  void audioMode.play({ isAlone: true, ...tone }).then(start, start);
  return () => {
    isWanted = false;
    player.pause();
    player.remove();
    player.release();
  };
}
