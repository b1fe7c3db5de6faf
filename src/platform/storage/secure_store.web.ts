import type { SecretStore } from './secure_store_types';

/** Browsers have no keychain, only unencrypted storage. */
export const secureStore: SecretStore = {
  read: async key => localStorage.getItem(`secure/${key}`),
  write: async (key, text) => localStorage.setItem(`secure/${key}`, text),
};
