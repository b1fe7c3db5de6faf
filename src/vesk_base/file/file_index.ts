import { keyValue } from '@/platform/storage/key_value';

/** The index entry of a cached file. */
export interface FileRecord {
  key: string;
  /** Relative to the cache's folder. */
  relativePath: string;
  /** In milliseconds since the epoch. */
  validTill: number;
  eTag: string | null;
}

type StoredRecord = FileRecord & { usedAt: number };

const LIMIT = 200;
const STALE_PERIOD = 30 * 24 * 3600 * 1000;

/** The index of a file cache. Always reads from storage, since another browser tab may have changed it. */
export class FileIndex {
  private readonly store = keyValue.openCache();
  private readonly prefix: string;

  constructor(name: string) {
    this.prefix = `files/${name}/`;
  }

  /** Returns the entry of a file, and marks the file as just used, for `removeOld`. */
  get(key: string): FileRecord | null {
    const text = this.store.get(this.prefix + key);
    if (typeof text !== 'string') return null;
    const record = JSON.parse(text) as StoredRecord;
    this.put(record);
    return record;
  }

  put(record: FileRecord) {
    const stored: StoredRecord = { ...record, usedAt: Date.now() };
    this.store.set(this.prefix + record.key, JSON.stringify(stored));
  }

  all(): FileRecord[] {
    return this.read();
  }

  /** Removes and returns the records of files unused for 30 days, and of all but the 200 last used. */
  removeOld(): FileRecord[] {
    const records = this.read().sort((a, b) => b.usedAt - a.usedAt);
    const old = records.filter((it, index) => index >= LIMIT || it.usedAt < Date.now() - STALE_PERIOD);
    for (const { key } of old) this.store.remove(this.prefix + key);
    return old;
  }

  clear() {
    for (const key of this.keys()) this.store.remove(key);
  }

  private read(): StoredRecord[] {
    return this.keys().map(it => JSON.parse(this.store.get(it) as string) as StoredRecord);
  }

  private keys() {
    return this.store.keys().filter(it => it.startsWith(this.prefix));
  }
}
