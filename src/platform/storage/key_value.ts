import * as Crypto from 'expo-crypto';
import * as SecureStore from 'expo-secure-store';
import { createMMKV, type MMKV } from 'react-native-mmkv';

import { LogUtil } from '../log_util';
import { pause } from '../pause';
import { CopyStore, holdingRefused, type KeyValue, KeyValueStore } from './key_value_store';

/** Milliseconds until an Android phone can read again what it could not read for a moment. */
const RECOVERY_TIME = 500;

const textsIn = (file: MMKV) => ({
  get: (key: string) => file.getString(key),
  set: (key: string, text: string) => file.set(key, text),
  remove: (key: string) => void file.remove(key),
  // One by one they would need room, of which a full disk has none.
  clear: () => file.clearAll(),
  keys: () => file.getAllKeys(),
});

async function keyOf(name: string, options?: SecureStore.SecureStoreOptions): Promise<string> {
  let key = await SecureStore.getItemAsync(name, options);
  if (!key) {
    key = Crypto.randomUUID().replaceAll('-', '');
    await SecureStore.setItemAsync(name, key, options);
  }
  return key;
}

const open = (id: string, encryptionKey: string) =>
  new KeyValueStore(holdingRefused(textsIn(createMMKV({ id, encryptionKey, encryptionType: 'AES-256' }))));

export const keyValue: KeyValue = {
  async openPreferences() {
    try {
      const key = keyOf('preferences_key').catch(() =>
        pause(RECOVERY_TIME).then(() => keyOf('preferences_key')),
      );
      return open('preferences', await key);
    } catch (error) {
      LogUtil.e(error);
      // After an update some Android phones can no longer read what they have kept. The file stays as it is; another one,
      // whose key has a safe of its own, takes its place for as long.
      return open('spare', await keyOf('spare_key', { keychainService: 'spare' }));
    }
  },
  openCache: () => new CopyStore(textsIn(createMMKV({ id: 'cache' }))),
};
