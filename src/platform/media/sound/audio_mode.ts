import { setAudioModeAsync, setIsAudioActiveAsync } from 'expo-audio';
import { Platform } from 'react-native';

import { findAsset } from '../../app/assets';
import type { AudioMode, Output } from './audio_mode_types';
import { loopSound } from './loop_sound';

let talk: Output | null = null;
/**
 * Android gives the sound back to other apps' music as soon as no player of this one runs, and takes a talk for none.
 * So the ring tone goes on, unheard.
 */
let stopHolding: (() => void) | null = null;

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
  async lead(output) {
    talk = output;
    await set('doNotMix');
    if (Platform.OS !== 'android') return;
    const tone = findAsset('voice/call_ring.m4a');
    if (talk && tone) stopHolding ??= loopSound(tone, { volume: 0 });
    if (talk) return;
    stopHolding?.();
    stopHolding = null;
  },

  async play({ isAlone }) {
    // Any other mode would take the microphone from a talk, or lead it to another speaker.
    if (talk) return;
    await set(isAlone ? 'doNotMix' : 'mixWithOthers');
    if (isAlone) await setIsAudioActiveAsync(true);
  },
};
