import type { SecretStore } from './secure_store_types';

/** A browser has no keychain, only its plain storage. */
export const secureStore: SecretStore = {
  read: async key => localStorage.getItem(`secure/${key}`),
  write: async (key, text) => localStorage.setItem(`secure/${key}`, text),
};
