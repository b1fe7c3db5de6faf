import { CopyStore, holdingRefused, type KeyValue, KeyValueStore } from './key_value_store';

/** One part of the browser's storage, told apart by a prefix. */
function textsIn(prefix: string) {
  const names = () => Object.keys(localStorage).filter(name => name.startsWith(prefix));
  return {
    get: (key: string) => localStorage.getItem(prefix + key),
    set: (key: string, text: string) => localStorage.setItem(prefix + key, text),
    remove: (key: string) => localStorage.removeItem(prefix + key),
    clear: () => names().forEach(name => localStorage.removeItem(name)),
    keys: () => names().map(name => name.slice(prefix.length)),
  };
}

export const keyValue: KeyValue = {
  openPreferences: async () => new KeyValueStore(holdingRefused(textsIn('preferences/'))),
  openCache: () => new CopyStore(textsIn('cache/')),
};
