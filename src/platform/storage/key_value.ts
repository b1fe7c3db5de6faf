import * as Crypto from 'expo-crypto';
import * as SecureStore from 'expo-secure-store';
import { createMMKV, type MMKV } from 'react-native-mmkv';

import { type KeyValue, KeyValueStore } from './key_value_store';

const KEY_NAME = 'preferences_key';

const textsOf = (file: MMKV) =>
  new KeyValueStore({
    get: key => file.getString(key),
    set: (key, text) => file.set(key, text),
    remove: key => file.remove(key),
    keys: () => file.getAllKeys(),
  });

async function preferencesKey(): Promise<string> {
  let key = await SecureStore.getItemAsync(KEY_NAME);
  if (!key) {
    key = Crypto.randomUUID().replaceAll('-', '');
    await SecureStore.setItemAsync(KEY_NAME, key);
  }
  return key;
}

export const keyValue: KeyValue = {
  async openPreferences() {
    const encryptionKey = await preferencesKey();
    return textsOf(createMMKV({ id: 'preferences', encryptionKey, encryptionType: 'AES-256' }));
  },
  openCache: () => textsOf(createMMKV({ id: 'cache' })),
};
