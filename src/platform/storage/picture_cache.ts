import { File } from 'expo-file-system';
import { Image } from 'expo-image';

import { LogUtil } from '../log_util';
import { keyValue } from './key_value';
import type { PictureCache } from './picture_cache_types';

const LIMIT = 200;
const KEY = 'pictures';

let store: ReturnType<typeof keyValue.openCache> | undefined;

async function forget(address: string) {
  const path = await Image.getCachePathAsync(address);
  if (path) new File(path.startsWith('file:') ? path : `file://${path}`).delete();
}

/** The image package limits its files by their bytes at best; this counts them. */
export const pictureCache: PictureCache = {
  touch(address) {
    store ??= keyValue.openCache();
    const known = (store.get(KEY) as string[] | undefined) ?? [];
    const addresses = [...known.filter(it => it !== address), address];
    for (const old of addresses.splice(0, addresses.length - LIMIT)) forget(old).catch(LogUtil.e);
    store.set(KEY, addresses);
  },
};
