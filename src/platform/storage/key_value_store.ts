import { LogUtil } from '../log_util';

export type StoredValue = boolean | number | string | string[];

/** What a phone or a browser offers to keep texts under names. */
interface TextMap {
  get(key: string): string | null | undefined;
  set(key: string, text: string): void;
  remove(key: string): void;
  clear(): void;
  keys(): string[];
}

/** For what nobody else has: what a full disk refuses holds at least until the app ends. */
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

/** Small values that survive a restart, read and written at once. */
export class KeyValueStore {
  constructor(private readonly texts: TextMap) {}

  /** The stored value; nothing when it is absent or unreadable, or when the browser refuses its storage. */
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

/** For what can be had again. A full disk keeps the old copy and nobody from going on. */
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
  /** Settings, the session and the like. On phones the file is encrypted; its key lies in the secure store. */
  openPreferences(): Promise<KeyValueStore>;
  /** Copies of server data for a quick first picture. */
  openCache(): KeyValueStore;
}
