// The package's index would start to listen for notifications, which are others' business.
import { setBadgeCountAsync } from 'expo-notifications/build/setBadgeCountAsync';

/** The number on the app's icon, where the system shows one; 0 takes it away. */
export const setAppBadge = (count: number): Promise<unknown> => setBadgeCountAsync(count);
