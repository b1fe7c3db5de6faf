import { setBadgeCountAsync } from 'expo-notifications/build/setBadgeCountAsync';
import { Platform } from 'react-native';
// `setBadgeCountAsync` is imported by its path: the package's index would start to listen for notifications.

/**
 * Sets the number on the app's icon; 0 removes it. Does nothing on Android, which counts the notifications itself:
 * there expo-notifications would delete all of them together with the number.
 */
export const setAppBadge = async (count: number): Promise<unknown> =>
  Platform.OS === 'ios' && setBadgeCountAsync(count);
