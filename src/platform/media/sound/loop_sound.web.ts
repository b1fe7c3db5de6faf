import { Asset } from 'expo-asset';

import type { PackagedFile } from '../../app/assets';
import { LogUtil } from '../../log_util';
import type { Tone } from './audio_mode_types';

export function loopSound(file: PackagedFile, _tone?: Tone): () => void {
  const audio = new Audio(Asset.fromModule(file).uri);
  audio.loop = true;
  // A browser keeps it back until the user has touched the page, and a stop may come before the start.
  audio.play().catch(error => LogUtil.v(error));
  return () => audio.pause();
}
