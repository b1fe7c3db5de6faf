import { getBrightnessAsync, restoreSystemBrightnessAsync, setBrightnessAsync } from 'expo-brightness';
import { Platform } from 'react-native';
import { VolumeManager } from 'react-native-volume-manager';

import type { Levels } from './levels_types';

const setVolume = (value: number) => VolumeManager.setVolume(value, { type: 'music', showUI: false });

export const levels: Levels = {
  volume: { read: async () => (await VolumeManager.getVolume()).volume, set: setVolume, giveBack: setVolume },
  brightness: {
    read: () => getBrightnessAsync(),
    set: value => setBrightnessAsync(value),
    // On Android a value of the app's would go on overruling the system's own.
    giveBack: before =>
      Platform.OS === 'android' ? restoreSystemBrightnessAsync() : setBrightnessAsync(before),
  },
};
