import { getBrightnessAsync, restoreSystemBrightnessAsync, setBrightnessAsync } from 'expo-brightness';
import { Platform } from 'react-native';
import { VolumeManager } from 'react-native-volume-manager';

import { pause } from '../pause';
import type { Levels } from './levels_types';

/** Milliseconds until the phone has applied a new volume. */
const FOLLOWING_TIME = 1000;

/**
 * Returns 0.5 if the brightness is unknown: reading it fails on some phones with automatic brightness, and others
 * return values up to thousands.
 */
async function readBrightness() {
  const value = await getBrightnessAsync().catch(() => NaN);
  return value >= 0 && value <= 1 ? value : 0.5;
}

const setVolume = (value: number) => VolumeManager.setVolume(value, { type: 'music', showUI: false });

async function giveVolumeBack(before: number) {
  await setVolume(before);
  await pause(FOLLOWING_TIME);
  // Otherwise iOS would go on hiding its volume display, even when the user presses the volume keys.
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
    // On Android the app's own value would go on overriding the system's.
    giveBack: before =>
      Platform.OS === 'android' ? restoreSystemBrightnessAsync() : setBrightnessAsync(before),
  },
};
