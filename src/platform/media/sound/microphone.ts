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
    // The native side may use its buffer again.
    onSamples(new Float32Array(buffer.data).slice());
  });
  const close = () => {
    subscription.remove();
    stream.stop();
    stream.release();
    // Without this, an iPhone stays set up for recording and plays nothing. Only a sound that is alone sets the
    // treatment of the speaker back, which a recording switches off.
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
