import { setAudioModeAsync, setIsAudioActiveAsync } from 'expo-audio';

import type { FarEnd } from '@/platform/native/channel';

const GRANTED = 1;

/** Makes other apps pause while this one plays. A browser has no such thing and lets every page play. */
export const audioFocus = (): FarEnd => ({
  async invoke() {
    await setAudioModeAsync({
      interruptionMode: 'doNotMix',
      playsInSilentMode: true,
      allowsRecording: false,
      shouldPlayInBackground: false,
      shouldRouteThroughEarpiece: false,
    });
    await setIsAudioActiveAsync(true);
    return GRANTED;
  },
});
