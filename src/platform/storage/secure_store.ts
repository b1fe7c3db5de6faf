import * as SecureStore from 'expo-secure-store';

import type { SecretStore } from './secure_store_types';
import { WHILE_LOCKED } from './while_locked';

export const secureStore: SecretStore = {
  read: key => SecureStore.getItemAsync(key),
  write: (key, text) => SecureStore.setItemAsync(key, text, WHILE_LOCKED),
};
