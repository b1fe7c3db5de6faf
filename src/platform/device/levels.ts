import { getBrightnessAsync, restoreSystemBrightnessAsync, setBrightnessAsync } from 'expo-brightness';
import { Platform } from 'react-native';
import { VolumeManager } from 'react-native-volume-manager';

import { pause } from '../pause';
import type { Levels } from './levels_types';

/** Milliseconds in which the phone follows a new volume. */
const FOLLOWING_TIME = 1000;

/**
 * Phones that choose the brightness by themselves may not tell it, which is a failure, and some makers' phones count to
 * thousands. A finger then begins in the middle.
 */
async function readBrightness() {
  const value = await getBrightnessAsync().catch(() => NaN);
  return value >= 0 && value <= 1 ? value : 0.5;
}

const setVolume = (value: number) => VolumeManager.setVolume(value, { type: 'music', showUI: false });

async function giveVolumeBack(before: number) {
  await setVolume(before);
  await pause(FOLLOWING_TIME);
  // An iPhone would go on hiding its own display of the volume, also from who presses the volume keys.
  await VolumeManager.showNativeVolumeUI({ enabled: true });
}

export const levels: Levels = {
  volume: {
    read: async () => (await VolumeManager.getVolume()).volume,
    set: setVolume,
    giveBack: giveVolumeBack,
  },
  brightness: {
    read: readBrightness,
    set: value => setBrightnessAsync(value),
    // On Android a value of the app's would go on overruling the system's own.
    giveBack: before =>
      Platform.OS === 'android' ? restoreSystemBrightnessAsync() : setBrightnessAsync(before),
  },
};
