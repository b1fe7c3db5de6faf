import { setBadgeCountAsync } from 'expo-notifications/build/setBadgeCountAsync';
import { Platform } from 'react-native';
// Not imported from the index of the package, which would start to listen for notifications.

/**
 * Sets the number on the app's icon; 0 removes it. Only on iOS: Android counts the notifications itself, and there
 * expo-notifications would remove all of them together with the number.
 */
export const setAppBadge = async (count: number): Promise<unknown> =>
  Platform.OS === 'ios' && setBadgeCountAsync(count);
