import { setBadgeCountAsync } from 'expo-notifications/build/setBadgeCountAsync';
import { Platform } from 'react-native';
// The package's index would start to listen for notifications, which are others' business.

/**
 * The number on the app's icon, where the system shows one; 0 takes it away. Android counts the notifications by
 * itself, and the package would take all of them away with the number.
 */
export const setAppBadge = async (count: number): Promise<unknown> =>
  Platform.OS === 'ios' && setBadgeCountAsync(count);
