import { type AudioPlayer, createAudioPlayer } from 'expo-audio';

let player: AudioPlayer | undefined;

/** A soft tone, as the sound of faked SDKs. */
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
