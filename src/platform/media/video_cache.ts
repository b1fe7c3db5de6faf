import { setVideoCacheSizeAsync } from 'expo-video';
import { Platform } from 'react-native';

import { keyValue } from '../storage/key_value';

/** Maximum size of expo-video's cache on Android, in bytes. Its default is a gigabyte. */
const LIMIT = 200 << 20;
const KEY = 'video_cache';

/** Limits expo-video's cache on Android. expo-video stores the limit, and accepts one only while no player exists. */
export async function limitVideoCache() {
  const store = keyValue.openCache();
  if (Platform.OS !== 'android' || store.get(KEY) === LIMIT) return;
  await setVideoCacheSizeAsync(LIMIT);
  store.set(KEY, LIMIT);
}
