import { getBrightnessAsync, restoreSystemBrightnessAsync, setBrightnessAsync } from 'expo-brightness';
import { Platform } from 'react-native';
import { VolumeManager } from 'react-native-volume-manager';

import type { Levels } from './levels_types';

/**
 * Phones that choose the brightness by themselves may not tell it, which is a failure, and some makers' phones count to
 * thousands. A finger then begins in the middle.
 */
async function readBrightness() {
  const value = await getBrightnessAsync().catch(() => NaN);
  return value >= 0 && value <= 1 ? value : 0.5;
}

const setVolume = (value: number) => VolumeManager.setVolume(value, { type: 'music', showUI: false });

export const levels: Levels = {
  volume: { read: async () => (await VolumeManager.getVolume()).volume, set: setVolume, giveBack: setVolume },
  brightness: {
    read: readBrightness,
    set: value => setBrightnessAsync(value),
    // On Android a value of the app's would go on overruling the system's own.
    giveBack: before =>
      Platform.OS === 'android' ? restoreSystemBrightnessAsync() : setBrightnessAsync(before),
  },
};
