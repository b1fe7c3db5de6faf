import { File } from 'expo-file-system';
import { Image } from 'expo-image';

import { LogUtil } from '../log_util';
import { keyValue } from './key_value';
import type { PictureCache } from './picture_cache_types';

const LIMIT = 200;
const KEY = 'pictures';
/**
 * Milliseconds after the last image has loaded until old ones are deleted. While images load, Android's lookup of an
 * old one waits for them, and blocks the thread that all of Expo's async functions share.
 */
const PAUSE = 1000;

let store: ReturnType<typeof keyValue.openCache> | undefined;
/** The URLs of the images in the cache, with the most recently used one at the end. */
let known: Set<string> | undefined;
let timer: ReturnType<typeof setTimeout> | undefined;

async function forget(address: string) {
  const path = await Image.getCachePathAsync(address);
  if (path) new File(path.startsWith('file:') ? path : `file://${path}`).delete();
}

function tidy(addresses: Set<string>) {
  for (const old of [...addresses].slice(0, -LIMIT)) {
    addresses.delete(old);
    forget(old).catch(LogUtil.e);
  }
  store?.set(KEY, [...addresses]);
}

/** Limits the number of images in expo-image's cache, which expo-image itself cannot. */
export const pictureCache: PictureCache = {
  touch(address) {
    store ??= keyValue.openCache();
    const addresses = (known ??= new Set(store.get(KEY) as string[] | undefined));
    addresses.delete(address);
    addresses.add(address);
    clearTimeout(timer);
    timer = setTimeout(tidy, PAUSE, addresses);
  },
};
