export type StoredValue = boolean | number | string | string[];

/** What a phone or a browser offers to keep texts under names. */
interface TextMap {
  get(key: string): string | null | undefined;
  set(key: string, text: string): void;
  remove(key: string): void;
  keys(): string[];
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
    for (const key of this.keys()) this.remove(key);
  }
}

export interface KeyValue {
  /** Settings, the session and the like. On phones the file is encrypted; its key lies in the secure store. */
  openPreferences(): Promise<KeyValueStore>;
  /** Copies of server data for a quick first picture. */
  openCache(): KeyValueStore;
}
