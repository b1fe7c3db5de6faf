import { createAudioPlayer } from 'expo-audio';
import { Platform } from 'react-native';

import { appLife } from '../../app/app_life';
import type { PackagedFile } from '../../app/assets';
import { LogUtil } from '../../log_util';
import { audioMode } from './audio_mode';
import type { Tone } from './audio_mode_types';

/** Plays a packaged sound in a loop until the returned function is called. */
export function loopSound(file: PackagedFile, tone: Tone = {}): () => void {
  // Without this, the end of the ring tone would deactivate the audio session, and silence the call.
  const player = createAudioPlayer(file, { keepAudioSessionActive: true });
  player.loop = true;
  let isWanted = true;
  const start = () => isWanted && player.play();
  void audioMode.play({ isAlone: true, ...tone }).then(start, start);
  let isPlaying = false;
  const subscription = player.addListener('playbackStatusUpdate', ({ playing }) => {
    const isInterrupted = isPlaying && !playing;
    isPlaying = playing;
    if (!isInterrupted || Platform.OS !== 'ios' || appLife.state !== 'resumed') return;
    // iOS pauses all players when headphones are unplugged. Without a restart the ring tone would stay silent.
    try {
      start();
    } catch (error) {
      LogUtil.v(error);
    }
  });
  return () => {
    isWanted = false;
    subscription.remove();
    player.pause();
    player.remove();
    player.release();
  };
}
