import { LogUtil } from '@/platform/log_util';
import { keyValue } from '@/platform/storage/key_value';
import type { KeyValueStore, StoredValue } from '@/platform/storage/key_value_store';

/**
 * The app's preferences: small values that survive a restart. Until `getInstance` has resolved, reads return their
 * defaults, and writes do nothing and return null.
 */
export class SpUtil {
  private static opening: Promise<SpUtil> | null = null;
  private static prefs: KeyValueStore | null = null;

  private constructor() {}

  /** Opens the store once; after a failure the next call tries again. */
  static getInstance(): Promise<SpUtil> {
    SpUtil.opening ??= SpUtil.open().catch(error => {
      SpUtil.opening = null;
      throw error;
    });
    return SpUtil.opening;
  }

  private static async open() {
    SpUtil.prefs = await keyValue.openPreferences();
    return new SpUtil();
  }

  static getBool(key: string, { defValue = false } = {}): boolean {
    const value = SpUtil.prefs?.get(key);
    return typeof value === 'boolean' ? value : defValue;
  }

  static getString(key: string, { defValue = '' } = {}): string {
    const value = SpUtil.prefs?.get(key);
    return typeof value === 'string' ? value : defValue;
  }

  static getInt(key: string, { defValue = 0 } = {}): number {
    const value = SpUtil.prefs?.get(key);
    return Number.isSafeInteger(value) ? (value as number) : defValue;
  }

  static getDouble(key: string): number | null {
    const value = SpUtil.prefs?.get(key);
    return typeof value === 'number' ? value : null;
  }

  /** The stored objects as plain JSON; null if there is no list, or if it cannot be parsed. */
  static getObjectList(key: string): Record<string, unknown>[] | null {
    return SpUtil.readList(key, it => it);
  }

  static getObjList<T>(key: string, convert: (json: Record<string, unknown>) => T): T[] {
    return SpUtil.readList(key, convert) ?? [];
  }

  private static readList<T>(key: string, convert: (json: Record<string, unknown>) => T): T[] | null {
    const texts = SpUtil.prefs?.get(key);
    try {
      return Array.isArray(texts) ? texts.map(it => convert(readObject(it))) : null;
    } catch (error) {
      LogUtil.e(`${key}: ${String(error)}`);
      return null;
    }
  }

  static putBool(key: string, value: boolean) {
    return SpUtil.put(key, value);
  }

  static putString(key: string, value: string) {
    return SpUtil.put(key, value);
  }

  static putInt(key: string, value: number) {
    return SpUtil.put(key, value);
  }

  static putDouble(key: string, value: number) {
    return SpUtil.put(key, value);
  }

  /** Stores records or plain objects, each as a JSON string of its own. */
  static putObjectList(key: string, list: object[]) {
    return SpUtil.put(
      key,
      list.map(it => JSON.stringify('toJson' in it ? (it as { toJson(): unknown }).toJson() : it)),
    );
  }

  /** All stored values as one string, to check whether a file's name occurs in them. */
  static getAllAsText(): string {
    const { prefs } = SpUtil;
    return JSON.stringify(prefs?.keys().map(key => prefs.get(key)) ?? []);
  }

  static remove(key: string) {
    return SpUtil.write(prefs => prefs.remove(key));
  }

  static clear() {
    return SpUtil.write(prefs => prefs.clear());
  }

  private static put(key: string, value: StoredValue) {
    return SpUtil.write(prefs => prefs.set(key, value));
  }

  /** Writes synchronously: callers that don't await it still get the right order, and new values in the next read. */
  private static write(change: (prefs: KeyValueStore) => void): Promise<boolean> | null {
    if (!SpUtil.prefs) return null;
    try {
      change(SpUtil.prefs);
      return Promise.resolve(true);
    } catch (error) {
      LogUtil.e(error);
      return Promise.resolve(false);
    }
  }
}

function readObject(text: string): Record<string, unknown> {
  const json: unknown = JSON.parse(text);
  if (typeof json !== 'object' || json === null || Array.isArray(json)) throw new TypeError('No JSON object');
  return json as Record<string, unknown>;
}
