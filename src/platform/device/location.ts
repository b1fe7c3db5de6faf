import geolocation from '@react-native-community/geolocation';
import { ActivityAction, startActivityAsync } from 'expo-intent-launcher';
import { Accuracy, getCurrentPositionAsync, hasServicesEnabledAsync } from 'expo-location';
import { Linking, Platform } from 'react-native';

import type { Location, Place } from './location_types';

/** Milliseconds that each way of looking may take. */
const PATIENCE = 15_000;

/** iOS takes long for an exact place, and the neighbourhood will do. */
const findOnIphone = async () => (await getCurrentPositionAsync({ accuracy: Accuracy.Lowest })).coords;

/** By the system alone: Expo's way needs Google's services, and may never answer without them, as on most phones in China. */
const askAndroid = (enableHighAccuracy: boolean) =>
  new Promise<Place>((resolve, reject) => {
    geolocation.setRNConfiguration({ skipPermissionRequests: true, locationProvider: 'android' });
    geolocation.getCurrentPosition(
      ({ coords }) => resolve(coords),
      ({ message }) => reject(new Error(message)),
      { enableHighAccuracy, timeout: PATIENCE, maximumAge: 60_000 },
    );
  });

/** The networks around tell it at once, but not everywhere. */
const findOnAndroid = () => askAndroid(false).catch(() => askAndroid(true));

export const location: Location = {
  async find() {
    const { latitude, longitude } = await (Platform.OS === 'ios' ? findOnIphone() : findOnAndroid());
    return { latitude, longitude };
  },
  isServiceOn: hasServicesEnabledAsync,
  async openSettings() {
    if (Platform.OS === 'android') await startActivityAsync(ActivityAction.LOCATION_SOURCE_SETTINGS);
    else await Linking.openSettings();
  },
};
