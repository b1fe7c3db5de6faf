import { requireNativeModule } from 'expo';
import { setAudioModeAsync, setIsAudioActiveAsync } from 'expo-audio';
import { Platform } from 'react-native';

import type { AudioMode, Output } from './audio_mode_types';

/**
 * The app's own module, in `modules/talk`. At the ear the screen is dark; on Android it leads the sound as well. Headphones
 * go before the speaker, but not before the loudspeaker.
 */
const native = requireNativeModule<{ lead(output: Output | 'loudspeaker' | null): Promise<void> }>('Talk');

let talk: Output | null = null;
/** Who turns from the ear to the speaker wants that one, also with headphones on. */
let isChosen = false;

const set = (interruptionMode: 'doNotMix' | 'mixWithOthers', playsInSilentMode = true) =>
  setAudioModeAsync({
    interruptionMode,
    playsInSilentMode,
    shouldPlayInBackground: false,
    allowsRecording: talk !== null,
    shouldRouteThroughEarpiece: talk === 'earpiece',
  });

export const audioMode: AudioMode = {
  async lead(output) {
    if (!output && !talk) return;
    isChosen = output === 'speaker' && (isChosen || talk === 'earpiece');
    talk = output;
    const place = isChosen ? 'loudspeaker' : output;
    try {
      if (Platform.OS === 'ios') await set('doNotMix');
    } finally {
      // An iPhone refuses the category while a telephone call has the sound; the screen must not stay dark for that.
      await native.lead(place);
    }
  },

  async play({ isAlone, isRing }) {
    // Any other mode would take the microphone from a talk, or lead it to another speaker.
    if (talk) return;
    await set(isAlone ? 'doNotMix' : 'mixWithOthers', !isRing);
    if (isAlone) await setIsAudioActiveAsync(true);
  },

  async rest() {
    if (!talk) await setIsAudioActiveAsync(false);
  },
};
