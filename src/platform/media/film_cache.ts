import { setVideoCacheSizeAsync } from 'expo-video';
import { Platform } from 'react-native';

import { keyValue } from '../storage/key_value';

/** Bytes of films that Android keeps for another look. By itself it would take a gigabyte. */
const LIMIT = 200 << 20;
const KEY = 'film_cache';

/** Android remembers it, and takes it only while there is no player. */
export async function limitFilmCache() {
  const store = keyValue.openCache();
  if (Platform.OS !== 'android' || store.get(KEY) === LIMIT) return;
  await setVideoCacheSizeAsync(LIMIT);
  store.set(KEY, LIMIT);
}
