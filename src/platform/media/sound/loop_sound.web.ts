import { Asset } from 'expo-asset';

import type { PackagedFile } from '../../app/assets';
import { LogUtil } from '../../log_util';
import type { Tone } from './audio_mode_types';

export function loopSound(file: PackagedFile, _tone?: Tone): () => void {
  const audio = new Audio(Asset.fromModule(file).uri);
  audio.loop = true;
  // `play` rejects if the user has not interacted with the page yet, or if the loop is stopped before it has started.
  audio.play().catch(error => LogUtil.v(error));
  return () => audio.pause();
}
