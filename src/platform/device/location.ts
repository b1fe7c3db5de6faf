import { ActivityAction, startActivityAsync } from 'expo-intent-launcher';
import { Accuracy, getCurrentPositionAsync, hasServicesEnabledAsync } from 'expo-location';
import { Linking, Platform } from 'react-native';

import type { Location } from './location_types';

export const location: Location = {
  async find() {
    // iOS takes long for an exact place, and the neighbourhood will do.
    const accuracy = Platform.OS === 'ios' ? Accuracy.Lowest : Accuracy.High;
    const { coords } = await getCurrentPositionAsync({ accuracy });
    return { latitude: coords.latitude, longitude: coords.longitude };
  },
  isServiceOn: hasServicesEnabledAsync,
  async openSettings() {
    if (Platform.OS === 'android') await startActivityAsync(ActivityAction.LOCATION_SOURCE_SETTINGS);
    else await Linking.openSettings();
  },
};
