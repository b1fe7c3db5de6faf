import { keyValue } from './key_value';

// Phones: the native stores, in memory.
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
      // A removal is written down too (MMKV_IO.cpp, removeDataForKey), and only says that it has failed.
      remove: (key: string) => !mockIsFull && file.delete(key),
      clearAll: () => file.clear(),
      getAllKeys: () => [...file.keys()],
    };
  },
}));
jest.mock('expo-crypto', () => ({ randomUUID: () => `${Math.random()}` }));
let mockBrokenSafe: string | null = null;
let mockFailures = Infinity;
jest.mock('expo-secure-store', () => ({
  // `SecureStoreModule.kt` throws when the system's key for a safe cannot be had.
  getItemAsync: async (key: string, { keychainService = 'app' } = {}) => {
    if ([keychainService, 'all'].includes(mockBrokenSafe!) && mockFailures-- > 0)
      throw new Error('DecryptException');
    return mockSecrets.get(`${keychainService}-${key}`) ?? null;
  },
  setItemAsync: async (key: string, text: string, { keychainService = 'app' } = {}) =>
    void mockSecrets.set(`${keychainService}-${key}`, text),
}));

test('values survive a restart with their kinds', async () => {
  const values = { bool: false, int: 3, real: 1.5, text: '', list: ['a', '中'] };
  const store = await keyValue.openPreferences();
  for (const [key, value] of Object.entries(values)) store.set(key, value);
  const reopened = await keyValue.openPreferences();
  expect(Object.keys(values).map(key => reopened.get(key))).toEqual(Object.values(values));
  reopened.remove('int');
  expect(store.get('int')).toBeUndefined();
});

test('clearing the preferences leaves the cache alone', async () => {
  const preferences = await keyValue.openPreferences();
  const cache = keyValue.openCache();
  preferences.set('key', 'preference');
  cache.set('key', 'cached');
  preferences.clear();
  expect([preferences.get('key'), cache.get('key')]).toEqual([undefined, 'cached']);
});

test('a phone that cannot read its key keeps what comes then, and finds the rest when it can again', async () => {
  (await keyValue.openPreferences()).set('user', 'anna');
  mockBrokenSafe = 'app';
  (await keyValue.openPreferences()).set('consent', 3);
  expect((await keyValue.openPreferences()).get('consent')).toBe(3);
  mockBrokenSafe = null;
  expect((await keyValue.openPreferences()).get('user')).toBe('anna');
});

test('a phone that gives no key at all keeps what comes for as long as the app runs', async () => {
  (await keyValue.openPreferences()).set('user', 'anna');
  mockBrokenSafe = 'all';
  const preferences = await keyValue.openPreferences();
  preferences.set('consent', 3);
  expect(preferences.get('consent')).toBe(3);
  mockBrokenSafe = null;
  expect((await keyValue.openPreferences()).get('user')).toBe('anna');
});

test('a phone that cannot read its key for a moment knows its user all the same', async () => {
  (await keyValue.openPreferences()).set('user', 'anna');
  mockBrokenSafe = 'app';
  mockFailures = 1;
  expect((await keyValue.openPreferences()).get('user')).toBe('anna');
  mockBrokenSafe = null;
});

test('a phone that takes its key for lost has a copy', async () => {
  (await keyValue.openPreferences()).set('user', 'anna');
  for (let start = 0; start < 2; start++) {
    mockSecrets.delete('app-preferences_key');
    expect((await keyValue.openPreferences()).get('user')).toBe('anna');
  }
});

test('on a full disk copies are done without, what nobody else has holds for this run, and who signs out is forgotten', async () => {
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
