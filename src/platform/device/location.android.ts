import geolocation from '@react-native-community/geolocation';
import { ActivityAction, startActivityAsync } from 'expo-intent-launcher';
import { hasServicesEnabledAsync } from 'expo-location';

import type { Location, Place } from './location_types';

/** Milliseconds until each of the two attempts times out. */
const TIMEOUT = 15_000;

/**
 * Uses Android's own location service. expo-location needs Google's services, and without them, as on most phones in
 * China, it may never answer.
 */
const ask = (enableHighAccuracy: boolean) =>
  new Promise<Place>((resolve, reject) => {
    geolocation.setRNConfiguration({ skipPermissionRequests: true, locationProvider: 'android' });
    geolocation.getCurrentPosition(
      ({ coords: { latitude, longitude } }) => resolve({ latitude, longitude }),
      ({ message }) => reject(new Error(message)),
      { enableHighAccuracy, timeout: TIMEOUT, maximumAge: 60_000 },
    );
  });

export const location: Location = {
  /** Wi-Fi and mobile networks give the location at once, but not everywhere. GPS is the fallback. */
  find: () => ask(false).catch(() => ask(true)),
  isServiceOn: hasServicesEnabledAsync,
  async openSettings() {
    await startActivityAsync(ActivityAction.LOCATION_SOURCE_SETTINGS);
  },
};
