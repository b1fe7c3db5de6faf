import geolocation from '@react-native-community/geolocation';
import { ActivityAction, startActivityAsync } from 'expo-intent-launcher';
import { Accuracy, getCurrentPositionAsync, hasServicesEnabledAsync } from 'expo-location';
import { Linking, Platform } from 'react-native';

import { within } from '../within';
import type { Location, Place } from './location_types';

/** Milliseconds that each way of looking may take. */
const PATIENCE = 15_000;

const find = async (accuracy: Accuracy) => (await getCurrentPositionAsync({ accuracy })).coords;

/** Most phones in China are without Google's services, which the other way needs; without them it may never answer. */
const findBySystem = () =>
  new Promise<Place>((resolve, reject) => {
    geolocation.setRNConfiguration({ skipPermissionRequests: true, locationProvider: 'android' });
    geolocation.getCurrentPosition(
      ({ coords }) => resolve(coords),
      ({ message }) => reject(new Error(message)),
      { timeout: PATIENCE, maximumAge: 60_000 },
    );
  });

const findOnAndroid = () => within(PATIENCE, find(Accuracy.High)).catch(findBySystem);

export const location: Location = {
  async find() {
    // iOS takes long for an exact place, and the neighbourhood will do.
    const { latitude, longitude } = await (Platform.OS === 'ios' ? find(Accuracy.Lowest) : findOnAndroid());
    return { latitude, longitude };
  },
  isServiceOn: hasServicesEnabledAsync,
  async openSettings() {
    if (Platform.OS === 'android') await startActivityAsync(ActivityAction.LOCATION_SOURCE_SETTINGS);
    else await Linking.openSettings();
  },
};
