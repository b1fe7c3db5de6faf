import { type AudioPlayer, createAudioPlayer } from 'expo-audio';

let player: AudioPlayer | undefined;

/** A soft tone, for far ends that would have sound. */
export const tone = {
  start() {
    if (!player) {
      player = createAudioPlayer(require('./tone.wav'), { keepAudioSessionActive: true });
      player.loop = true;
      player.volume = 0.1;
    }
    player.play();
  },
  stop: () => player?.pause(),
};
