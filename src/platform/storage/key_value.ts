import * as Crypto from 'expo-crypto';
import * as SecureStore from 'expo-secure-store';
import { createMMKV, existsMMKV, type MMKV } from 'react-native-mmkv';

import { LogUtil } from '../log_util';
import { pause } from '../pause';
import { CopyStore, holdingRefused, type KeyValue, KeyValueStore } from './key_value_store';
import { WHILE_LOCKED } from './while_locked';

/** Milliseconds until an Android phone can read again what it could not read for a moment. */
const RECOVERY_TIME = 500;
const KEY = 'preferences_key';
/** Another safe. Android's has a lock of its own for each. */
const SPARE = { ...WHILE_LOCKED, keychainService: 'spare' };

const makeKey = () => Crypto.randomUUID().replaceAll('-', '');

const textsIn = (file: MMKV) => ({
  get: (key: string) => file.getString(key),
  set: (key: string, text: string) => file.set(key, text),
  remove: (key: string) => void file.remove(key),
  // One by one they would need room, of which a full disk has none.
  clear: () => file.clearAll(),
  keys: () => file.getAllKeys(),
});

/** Lasts as long as the app runs. */
function textsInMemory() {
  const texts = new Map<string, string>();
  return {
    get: (key: string) => texts.get(key),
    set: (key: string, text: string) => void texts.set(key, text),
    remove: (key: string) => void texts.delete(key),
    clear: () => texts.clear(),
    keys: () => [...texts.keys()],
  };
}

async function keyOf(name: string, options: SecureStore.SecureStoreOptions): Promise<string> {
  let key = await SecureStore.getItemAsync(name, options);
  if (!key) {
    key = makeKey();
    await SecureStore.setItemAsync(name, key, options);
  }
  return key;
}

/**
 * An Android phone that cannot see a lock for a moment takes it for lost, and drops what it has locked with it
 * (SecureStoreModule.kt, readJSONEncodedItem). So there is a copy.
 */
async function keyOfPreferences(): Promise<string> {
  const known = await SecureStore.getItemAsync(KEY);
  if (known) return known;
  if (existsMMKV('preferences')) await pause(RECOVERY_TIME);
  const key = await keyOf(KEY, SPARE).catch(makeKey);
  await SecureStore.setItemAsync(KEY, key, WHILE_LOCKED);
  return key;
}

const open = (id: string, encryptionKey: string) =>
  new KeyValueStore(holdingRefused(textsIn(createMMKV({ id, encryptionKey, encryptionType: 'AES-256' }))));

/** Where the system gives no key at all, its user can at least sign in for as long as the app runs. */
async function openSpare() {
  try {
    return open('spare', await keyOf('spare_key', SPARE));
  } catch (error) {
    LogUtil.e(error);
    return new KeyValueStore(textsInMemory());
  }
}

export const keyValue: KeyValue = {
  async openPreferences() {
    try {
      const key = keyOfPreferences().catch(() => pause(RECOVERY_TIME).then(keyOfPreferences));
      return open('preferences', await key);
    } catch (error) {
      LogUtil.e(error);
      // After an update some Android phones can no longer read what they have kept. The file stays as it is; another one,
      // whose key has a safe of its own, takes its place for as long.
      return await openSpare();
    }
  },
  openCache: () => new CopyStore(textsIn(createMMKV({ id: 'cache' }))),
};
