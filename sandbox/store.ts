import { existsSync, mkdirSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

interface Collection {
  value: object;
  seed: () => object;
  /** The text in the collection's file, to skip writing a collection that has not changed. */
  saved: string;
}

/**
 * The sandbox's data: plain lists and objects, which the subjects change in place. After each request the changed
 * collections are saved, each to a JSON file of its own.
 */
export class Store {
  private readonly collections = new Map<string, Collection>();

  constructor(
    private readonly folder: string,
    { fresh = false } = {},
  ) {
    if (fresh) rmSync(folder, { recursive: true, force: true });
    mkdirSync(folder, { recursive: true });
  }

  /** Returns the saved collection, or the seed data the first time. Subjects that open the same name share it. */
  open<T extends object>(name: string, seed: () => T): T {
    const open = this.collections.get(name);
    if (open) return open.value as T;
    const path = this.pathOf(name);
    const saved = existsSync(path) ? readFileSync(path, 'utf8') : '';
    const value = saved ? (JSON.parse(saved) as T) : seed();
    this.collections.set(name, { value, seed, saved });
    return value;
  }

  save() {
    for (const [name, collection] of this.collections) {
      const text = JSON.stringify(collection.value, null, 2);
      if (text === collection.saved) continue;
      // Writes to a temporary file first: if the process dies meanwhile, the old file stays intact.
      const path = this.pathOf(name);
      writeFileSync(`${path}.new`, text);
      renameSync(`${path}.new`, path);
      collection.saved = text;
    }
  }

  /** Restores the seed data, in place because the subjects hold references to the collections. */
  reset() {
    for (const { value, seed } of this.collections.values()) {
      if (Array.isArray(value)) value.length = 0;
      else for (const key of Object.keys(value)) delete (value as Record<string, unknown>)[key];
      Object.assign(value, seed());
    }
    this.save();
  }

  private pathOf(name: string) {
    return join(this.folder, `${name}.json`);
  }
}
