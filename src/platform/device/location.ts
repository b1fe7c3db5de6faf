import { Accuracy, getCurrentPositionAsync, hasServicesEnabledAsync } from 'expo-location';
import { Linking } from 'react-native';

import type { Location } from './location_types';

export const location: Location = {
  async find() {
    // An iPhone takes long for an exact place, and the neighbourhood will do.
    const { coords } = await getCurrentPositionAsync({ accuracy: Accuracy.Lowest });
    return { latitude: coords.latitude, longitude: coords.longitude };
  },
  isServiceOn: hasServicesEnabledAsync,
  openSettings: () => Linking.openSettings(),
};
