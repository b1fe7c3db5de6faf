import { Platform } from 'react-native';

import { pictureCache } from './picture_cache';

const mockDeleted: string[] = [];
const mockStored = new Map<string, unknown>();

jest.mock('expo-image', () => ({
  Image: { getCachePathAsync: async (address: string) => `/cache/${address}` },
}));
jest.mock('expo-file-system', () => ({
  File: function File(this: { delete(): void }, ...address: string[]) {
    this.delete = () => mockDeleted.push(...address);
  },
}));
jest.mock('./key_value', () => ({
  keyValue: {
    openCache: () => ({
      get: (key: string) => mockStored.get(key),
      set: (key: string, value: unknown) => mockStored.set(key, value),
    }),
  },
}));

test('on phones, keeps the 200 most recently used images, and deletes others when none are loading', async () => {
  jest.useFakeTimers();
  for (let number = 0; number < 200; number++) pictureCache.touch(`${number}`);
  pictureCache.touch('0');
  pictureCache.touch('200');
  pictureCache.touch('201');
  await jest.advanceTimersByTimeAsync(500);
  pictureCache.touch('201');
  await jest.advanceTimersByTimeAsync(999);
  expect(mockDeleted).toEqual([]);
  await jest.advanceTimersByTimeAsync(1);
  expect(mockDeleted).toEqual(Platform.OS === 'web' ? [] : ['file:///cache/1', 'file:///cache/2']);
});
