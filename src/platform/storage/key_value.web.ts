import { type KeyValue, KeyValueStore } from './key_value_store';

/** One part of the browser's storage, told apart by a prefix. */
const open = (prefix: string) =>
  new KeyValueStore({
    get: key => localStorage.getItem(prefix + key),
    set: (key, text) => localStorage.setItem(prefix + key, text),
    remove: key => localStorage.removeItem(prefix + key),
    keys: () =>
      Object.keys(localStorage)
        .filter(key => key.startsWith(prefix))
        .map(key => key.slice(prefix.length)),
  });

export const keyValue: KeyValue = {
  openPreferences: async () => open('preferences/'),
  openCache: () => open('cache/'),
};
