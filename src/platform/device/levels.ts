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
  // Without this, iOS would keep its volume display hidden, even when the user presses the volume keys.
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
    // Android has to forget the app's own value, or changes of the system's brightness would have no effect in the app.
    giveBack: before =>
      Platform.OS === 'android' ? restoreSystemBrightnessAsync() : setBrightnessAsync(before),
  },
};
