import { Accuracy, getCurrentPositionAsync, hasServicesEnabledAsync } from 'expo-location';
import { Linking } from 'react-native';

import type { Location } from './location_types';

export const location: Location = {
  async find() {
    // iOS takes long for an exact location, and an approximate one is enough.
    const { coords } = await getCurrentPositionAsync({ accuracy: Accuracy.Lowest });
    return { latitude: coords.latitude, longitude: coords.longitude };
  },
  isServiceOn: hasServicesEnabledAsync,
  openSettings: () => Linking.openSettings(),
};
