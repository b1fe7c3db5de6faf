import { keyValue } from '@/platform/storage/key_value';

/** What a file cache knows of one of its files. */
export interface FileRecord {
  key: string;
  /** Below the cache's folder. */
  relativePath: string;
  /** In milliseconds since the epoch. */
  validTill: number;
  eTag: string | null;
}

type StoredRecord = FileRecord & { usedAt: number };

const LIMIT = 200;
const STALE_PERIOD = 30 * 24 * 3600 * 1000;

/** The records of a file cache. It holds nothing in memory, since two tabs of a browser share the files. */
export class FileIndex {
  private readonly store = keyValue.openCache();
  private readonly prefix: string;

  constructor(name: string) {
    this.prefix = `files/${name}/`;
  }

  /** Counts as a use of the file. */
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

  /** Forgets the files that nobody has used for long, and those beyond the 200 last used; answers them. */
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
