import geolocation from '@react-native-community/geolocation';
import { ActivityAction, startActivityAsync } from 'expo-intent-launcher';
import { hasServicesEnabledAsync } from 'expo-location';

import type { Location, Place } from './location_types';

/** Milliseconds that each way of looking may take. */
const PATIENCE = 15_000;

/** By the system alone: Expo's way needs Google's services, and may never answer without them, as on most phones in China. */
const ask = (enableHighAccuracy: boolean) =>
  new Promise<Place>((resolve, reject) => {
    geolocation.setRNConfiguration({ skipPermissionRequests: true, locationProvider: 'android' });
    geolocation.getCurrentPosition(
      ({ coords: { latitude, longitude } }) => resolve({ latitude, longitude }),
      ({ message }) => reject(new Error(message)),
      { enableHighAccuracy, timeout: PATIENCE, maximumAge: 60_000 },
    );
  });

export const location: Location = {
  /** The networks around tell it at once, but not everywhere. */
  find: () => ask(false).catch(() => ask(true)),
  isServiceOn: hasServicesEnabledAsync,
  async openSettings() {
    await startActivityAsync(ActivityAction.LOCATION_SOURCE_SETTINGS);
  },
};
