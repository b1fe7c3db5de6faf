import { files } from '@/platform/storage/files';
import { browserFiles, disk } from '@/platform/storage/testing_disk';

import { CacheUtil } from './cache_util';

Object.defineProperty(navigator, 'storage', { value: browserFiles });

test.each([
  [null, '0'],
  [0, '0.00B'],
  [1024, '1024.00B'],
  [1025, '1.00K'],
  [1536, '1.50K'],
  [1048576, '1024.00K'],
  [1048577, '1.00M'],
  [2 ** 41, '2048.00G'],
])('a cache of %s bytes shows as %s', (size, text) => {
  expect(CacheUtil.renderSize(size)).toBe(text);
});

test('measures and empties the temporary folder, and skips files that cannot be deleted', async () => {
  const write = async (path: string, ...pieces: string[]) =>
    files.write(path, async () => (pieces.length ? Buffer.from(pieces.shift()!) : null));
  expect(await CacheUtil.getTotalSizeOfFilesInDir()).toBe(0);
  await write('/cache/a', '123');
  await write('/cache/defaultCache/x/b', '45');
  await write('/cache/defaultCache/x/c', '6');
  await write('/documents/download/d', '789');
  expect(await CacheUtil.getTotalSizeOfFilesInDir()).toBe(6);

  const log = jest.spyOn(console, 'log').mockReturnValue();
  const { delete: remove } = files;
  jest.spyOn(files, 'delete').mockImplementation(async path => {
    if (path.endsWith('/b')) throw new Error('In use');
    await remove(path);
  });
  await CacheUtil.delDir();
  expect(await CacheUtil.getTotalSizeOfFilesInDir()).toBe(2);
  expect(log).toHaveBeenCalled();

  jest.restoreAllMocks();
  await CacheUtil.delDir();
  expect([...disk.keys()].filter(it => it.startsWith('/cache'))).toEqual([]);
  expect(disk.get('/documents/download/d')).toBe('789');
  await write('/cache/a', '1');
  expect(await CacheUtil.getTotalSizeOfFilesInDir()).toBe(1);
});

test.each(['getTotalSizeOfFilesInDir', 'delDir'] as const)(
  '%s lets other code run while it goes through many files',
  async name => {
    await files.makeFolder('/cache/pictures');
    for (let at = 0; at < 60; at++) disk.set(`/cache/pictures/${at}`, 'x');
    const other = jest.fn();
    setTimeout(other);
    await CacheUtil[name]();
    expect(other).toHaveBeenCalled();
  },
);
