import { keyValue } from './key_value';

// Fakes the native stores of phones in memory.
const mockFiles = new Map<string, Map<string, string>>();
const mockSecrets = new Map<string, string>();
let mockIsFull = false;

jest.mock('react-native-mmkv', () => ({
  existsMMKV: (id: string) => [...mockFiles.keys()].some(it => it.startsWith(`${id} `)),
  createMMKV: ({ id, encryptionKey = '' }: { id: string; encryptionKey?: string }) => {
    const name = `${id} ${encryptionKey}`;
    const file = mockFiles.get(name) ?? new Map<string, string>();
    mockFiles.set(name, file);
    return {
      getString: (key: string) => file.get(key),
      set(key: string, text: string) {
        if (mockIsFull) throw new Error(`Failed to set value for key "${key}"!`);
        file.set(key, text);
      },
      // On a full disk a removal fails too, but returns false instead of throwing (MMKV_IO.cpp, removeDataForKey).
      remove: (key: string) => !mockIsFull && file.delete(key),
      clearAll: () => file.clear(),
      getAllKeys: () => [...file.keys()],
    };
  },
}));
jest.mock('expo-crypto', () => ({ randomUUID: () => `${Math.random()}` }));
let mockBrokenService: string | null = null;
let mockFailures = Infinity;
jest.mock('expo-secure-store', () => ({
  // SecureStoreModule.kt throws if Android's key for a `keychainService` is not available.
  getItemAsync: async (key: string, { keychainService = 'app' } = {}) => {
    if ([keychainService, 'all'].includes(mockBrokenService!) && mockFailures-- > 0)
      throw new Error('DecryptException');
    return mockSecrets.get(`${keychainService}-${key}`) ?? null;
  },
  setItemAsync: async (key: string, text: string, { keychainService = 'app' } = {}) =>
    void mockSecrets.set(`${keychainService}-${key}`, text),
}));

test('restores values with their types after a restart', async () => {
  const values = { bool: false, int: 3, real: 1.5, text: '', list: ['a', '中'] };
  const store = await keyValue.openPreferences();
  for (const [key, value] of Object.entries(values)) store.set(key, value);
  const reopened = await keyValue.openPreferences();
  expect(Object.keys(values).map(key => reopened.get(key))).toEqual(Object.values(values));
  reopened.remove('int');
  expect(store.get('int')).toBeUndefined();
});

test('clearing the preferences does not clear the cache', async () => {
  const preferences = await keyValue.openPreferences();
  const cache = keyValue.openCache();
  preferences.set('key', 'preference');
  cache.set('key', 'cached');
  preferences.clear();
  expect([preferences.get('key'), cache.get('key')]).toEqual([undefined, 'cached']);
});

test('stores new values while the encryption key is unreadable, and finds the old ones afterwards', async () => {
  (await keyValue.openPreferences()).set('user', 'anna');
  mockBrokenService = 'app';
  (await keyValue.openPreferences()).set('consent', 3);
  expect((await keyValue.openPreferences()).get('consent')).toBe(3);
  mockBrokenService = null;
  expect((await keyValue.openPreferences()).get('user')).toBe('anna');
});

test('keeps new values in memory while the secure store fails completely', async () => {
  (await keyValue.openPreferences()).set('user', 'anna');
  mockBrokenService = 'all';
  const preferences = await keyValue.openPreferences();
  preferences.set('consent', 3);
  expect(preferences.get('consent')).toBe(3);
  mockBrokenService = null;
  expect((await keyValue.openPreferences()).get('user')).toBe('anna');
});

test('retries when the encryption key is unreadable for a moment', async () => {
  (await keyValue.openPreferences()).set('user', 'anna');
  mockBrokenService = 'app';
  mockFailures = 1;
  expect((await keyValue.openPreferences()).get('user')).toBe('anna');
  mockBrokenService = null;
});

test('uses a copy of the encryption key when the secure store has deleted the key', async () => {
  (await keyValue.openPreferences()).set('user', 'anna');
  for (let start = 0; start < 2; start++) {
    mockSecrets.delete('app-preferences_key');
    expect((await keyValue.openPreferences()).get('user')).toBe('anna');
  }
});

test('on a full disk, keeps the old cache, holds new preferences in memory, and can clear them', async () => {
  const preferences = await keyValue.openPreferences();
  preferences.set('user', 'anna');
  keyValue.openCache().set('feed', 'old');

  mockIsFull = true;
  const { Storage } = globalThis as { Storage?: typeof globalThis.Storage };
  const refusal = Storage && jest.spyOn(Storage.prototype, 'setItem');
  refusal?.mockImplementation(() => {
    throw new Error('QuotaExceededError');
  });
  const log = jest.spyOn(console, 'log').mockReturnValue();
  keyValue.openCache().set('feed', 'new');
  expect(() => preferences.set('user', 'ben')).toThrow();
  expect(preferences.get('user')).toBe('ben');
  expect((await keyValue.openPreferences()).get('user')).toBe('anna');
  preferences.clear();
  refusal?.mockRestore();
  log.mockRestore();
  mockIsFull = false;

  expect(keyValue.openCache().get('feed')).toBe('old');
  expect(preferences.keys()).toEqual([]);
});
