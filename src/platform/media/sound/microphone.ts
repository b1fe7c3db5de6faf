import { AudioModule } from 'expo-audio';

import { audioMode } from './audio_mode';
import type { OpenMicrophone } from './microphone_types';
import { VOICE_RATE } from './wav';

export const openMicrophone: OpenMicrophone = async onSamples => {
  // eslint-disable-next-line import/namespace -- the native module is an object, which the rule takes for a file
  const stream = new AudioModule.AudioStream({ sampleRate: VOICE_RATE, channels: 1, encoding: 'float32' });
  let sampleRate = VOICE_RATE;
  const subscription = stream.addListener('audioStreamBuffer', buffer => {
    sampleRate = buffer.sampleRate;
    // Copied, since the native side may reuse its buffer.
    onSamples(new Float32Array(buffer.data).slice());
  });
  const close = () => {
    subscription.remove();
    stream.stop();
    stream.release();
    // expo-audio leaves the audio session of iOS in the recording mode "measurement" (AudioStream.swift), in which
    // nothing plays. Only `isAlone` resets that mode too (AudioModule.swift, setAudioMode).
    return audioMode.play({ isAlone: true }).catch(() => {});
  };
  try {
    await stream.start();
  } catch (error) {
    void close();
    throw error;
  }
  return {
    get sampleRate() {
      return sampleRate;
    },
    close,
  };
};
