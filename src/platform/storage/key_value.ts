import * as Crypto from 'expo-crypto';
import * as SecureStore from 'expo-secure-store';
import { createMMKV, existsMMKV, type MMKV } from 'react-native-mmkv';

import { LogUtil } from '../log_util';
import { pause } from '../pause';
import { CopyStore, holdingRefused, type KeyValue, KeyValueStore } from './key_value_store';
import { WHILE_LOCKED } from './while_locked';

/** Milliseconds after which Android can read its secure store again after a brief failure. */
const RECOVERY_TIME = 500;
const KEY = 'preferences_key';
/**
 * Options for a second entry in the secure store. On Android each `keychainService` has an encryption key of its own.
 */
const SPARE = { ...WHILE_LOCKED, keychainService: 'spare' };

const makeKey = () => Crypto.randomUUID().replaceAll('-', '');

const textsIn = (file: MMKV) => ({
  get: (key: string) => file.getString(key),
  set: (key: string, text: string) => file.set(key, text),
  remove: (key: string) => void file.remove(key),
  // Removing the values one by one would need free space, which a full disk does not have.
  clear: () => file.clearAll(),
  keys: () => file.getAllKeys(),
});

/** Keeps values only until the app ends. */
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
 * Reads the encryption key of the preferences, or creates it. If Android's keystore is unavailable for a moment,
 * expo-secure-store treats its own key as lost and deletes the values that were encrypted with it
 * (SecureStoreModule.kt, readJSONEncodedItem). So a second entry holds a copy.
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

/**
 * Opens the store that replaces unreadable preferences. If the secure store fails completely, this store is only in
 * memory: the user can at least sign in until the app ends.
 */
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
      // After an update, some Android phones can no longer read their secure store. The preferences stay untouched, and
      // a second file with a key of its own replaces them until they are readable again.
      return await openSpare();
    }
  },
  openCache: () => new CopyStore(textsIn(createMMKV({ id: 'cache' }))),
};
