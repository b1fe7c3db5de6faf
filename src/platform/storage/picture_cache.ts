import { File } from 'expo-file-system';
import { Image } from 'expo-image';

import { LogUtil } from '../log_util';
import { keyValue } from './key_value';
import type { PictureCache } from './picture_cache_types';

const LIMIT = 200;
const KEY = 'pictures';
/**
 * Milliseconds without a further picture, after which the list is tidied. Android looks for each old one on the thread
 * that all of Expo's calls wait for, and there it stands in line behind the pictures that are being opened.
 */
const PAUSE = 1000;

let store: ReturnType<typeof keyValue.openCache> | undefined;
/** The addresses, the one used last at the end. */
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

/** The image package limits its files by their bytes at best; this counts them. */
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
