import { setAudioModeAsync, setIsAudioActiveAsync } from 'expo-audio';

import type { AudioMode, Output } from './audio_mode_types';

let talk: Output | null = null;

const set = (interruptionMode: 'doNotMix' | 'mixWithOthers') =>
  setAudioModeAsync({
    interruptionMode,
    // Without this, an iPhone stays mute when it is set to silent.
    playsInSilentMode: true,
    shouldPlayInBackground: false,
    allowsRecording: talk !== null,
    shouldRouteThroughEarpiece: talk === 'earpiece',
  });

export const audioMode: AudioMode = {
  lead(output) {
    talk = output;
    return set('doNotMix');
  },

  async play({ isAlone }) {
    // Any other mode would take the microphone from a talk, or lead it to another speaker.
    if (talk) return;
    await set(isAlone ? 'doNotMix' : 'mixWithOthers');
    if (isAlone) await setIsAudioActiveAsync(true);
  },
};
