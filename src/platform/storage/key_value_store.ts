import { LogUtil } from '../log_util';

export type StoredValue = boolean | number | string | string[];

/** The storage of a phone or a browser: texts by key. */
interface TextMap {
  get(key: string): string | null | undefined;
  set(key: string, text: string): void;
  remove(key: string): void;
  clear(): void;
  keys(): string[];
}

/** For values that no server has: if a full disk refuses one, it is kept in memory until the app ends. */
export function holdingRefused(texts: TextMap): TextMap {
  const refused = new Map<string, string>();
  return {
    get: key => refused.get(key) ?? texts.get(key),
    set(key, text) {
      refused.set(key, text);
      texts.set(key, text);
      refused.delete(key);
    },
    remove(key) {
      refused.delete(key);
      texts.remove(key);
    },
    clear() {
      refused.clear();
      texts.clear();
    },
    keys: () => [...new Set([...texts.keys(), ...refused.keys()])],
  };
}

/** Small values that survive a restart. Reading and writing are synchronous. */
export class KeyValueStore {
  constructor(private readonly texts: TextMap) {}

  /** Returns undefined if the value is missing or unreadable, or if the browser denies access to its storage. */
  get(key: string): StoredValue | undefined {
    try {
      const text = this.texts.get(key);
      return text == null ? undefined : (JSON.parse(text) as StoredValue);
    } catch {
      return undefined;
    }
  }

  set(key: string, value: StoredValue) {
    this.texts.set(key, JSON.stringify(value));
  }

  remove(key: string) {
    this.texts.remove(key);
  }

  keys() {
    return this.texts.keys();
  }

  clear() {
    this.texts.clear();
  }
}

/** For copies of server data: if a full disk refuses a new value, the old one stays and the app goes on. */
export class CopyStore extends KeyValueStore {
  override set(key: string, value: StoredValue) {
    try {
      super.set(key, value);
    } catch (error) {
      LogUtil.e(error);
    }
  }
}

export interface KeyValue {
  /** Settings, the session and the like. On phones the file is encrypted, and its key is in the secure store. */
  openPreferences(): Promise<KeyValueStore>;
  /** Copies of server data, to show something immediately after the start. */
  openCache(): KeyValueStore;
}
