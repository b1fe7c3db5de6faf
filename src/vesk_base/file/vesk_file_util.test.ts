/*
 * Tests the file helpers on an in-memory disk and with a mocked viewer. Paths are checked through
 * the real cache folders, while downloads stop at a spy on `getFileStream`, whose headers show the
 * name a file would get.
 */
import { fileViewer } from '@/platform/storage/file_viewer';
import { files } from '@/platform/storage/files';
import { browserFiles, disk } from '@/platform/storage/testing_disk';

import { LocalFileEntity } from '../entity/local_file_entity';
import { SpUtil } from '../utils/sp_util';
import { ToastUtil } from '../utils/toast_util';
import { VeskDefaultCacheManager } from './vesk_file_cache_manager';
import { VeskFileUtil } from './vesk_file_util';

jest.mock('@/platform/storage/file_viewer');
Object.defineProperty(navigator, 'storage', { value: browserFiles });

// Decimals are cut off, not rounded: 1034 bytes leave 10 of 1024, which is 0 hundredths, and 1035
// leave 11, which is 1. So 1048575 bytes stay below "1024KB". GB is the largest unit, hence
// "2048GB".
test.each([
  [null, ''],
  [0, ''],
  [1023, '1023B'],
  [1024, '1KB'],
  [1034, '1KB'],
  [1035, '1.01KB'],
  [1536, '1.50KB'],
  [1048575, '1023.99KB'],
  [5.5 * 1024 * 1024, '5.50MB'],
  [2048 * 2 ** 30, '2048GB'],
])('shows a size of %s bytes as "%s"', (size, text) => {
  expect(VeskFileUtil.getRollupSize(size)).toBe(text);
});

test('splits paths and URLs into file name and extension', () => {
  expect(VeskFileUtil.getUrlFileName('http://host/dir/a.pdf?x=1')).toBe('a.pdf');
  expect(VeskFileUtil.getFileNameOfPath('/cache/a.b.pdf')).toBe('a.b.pdf');
  expect(['a.b.pdf', 'a'].map(VeskFileUtil.getFileName)).toEqual(['a.b', 'a']);
  expect(['a.b.pdf?x=1', 'a', null].map(VeskFileUtil.getFileType)).toEqual(['pdf', 'a', '']);
});

test('stores a file in a folder for its module, type and group, even if its name contains "../"', async () => {
  const folder = '/cache/defaultCache/群沟通/文件/c4ca4238a0b923820dcc509a6f75849b';
  const path = (name: string) => VeskFileUtil.getSavePath('文件', false, name, '1', '群沟通');
  expect(await path('a.pdf')).toBe(`${folder}/a.pdf`);
  // Only the part after the last slash is used, so the file stays in its folder.
  expect(await path('../../../a.pdf')).toBe(`${folder}/a.pdf`);
  expect(await path('')).toBe(folder);
  // Null marks a folder, so asking for the path has also created it.
  expect(disk.get(folder)).toBeNull();
  // A name of just ".." has no slash to cut at, and is refused by `createFile`; folder names are
  // not cut at all.
  await expect(path('..')).rejects.toThrow();
  await expect(VeskFileUtil.getSavePath('..', false, 'a', '', 'x')).rejects.toThrow();
});

/**
 * 900 bytes in UTF-8, where file systems allow 255. Cut to 40 characters, a dot and 15 for the
 * type, a name has at most 56 characters, or 224 bytes at four each.
 */
const long = '长'.repeat(300);

test.each([
  { it: 'with an ordinary name', name: '报价.pdf', type: 'pdf', stored: ['群沟通/报价', 'pdf'] },
  {
    it: 'whose name leads out of the folder',
    name: '../报价',
    type: '../pdf',
    stored: ['群沟通/报价', 'pdf'],
  },
  { it: 'with a very long name', name: long, type: long, stored: [/^群沟通\/长{40}$/, /^长{15}$/] },
])(
  'stores a download $it in its folder, under a name that file systems accept',
  async ({ name, type, stored }) => {
    const get = jest.spyOn(VeskDefaultCacheManager.instance, 'getFileStream').mockResolvedValue();
    await VeskFileUtil.downloadFileStream('http://host/a', type, false, '群沟通', name, () => {});
    const headers = get.mock.lastCall![2]!.headers!;
    const names = [headers['file-name'], headers['file-type']].map(it => decodeURIComponent(it!));
    stored.forEach((it, index) =>
      expect(names[index]).toMatch(it instanceof RegExp ? it : RegExp(`^${it}$`)),
    );
  },
);

// The search is for "/Library/" with both slashes, so "MyLibrary.pdf" is not mistaken for the
// folder. Everything up to and including that folder is replaced.
test.each([
  ['/old/Library/Caches/a.pdf', '/new/Library/Caches/a.pdf'],
  ['/old/Library/Caches/MyLibrary.pdf', '/new/Library/Caches/MyLibrary.pdf'],
  ['/elsewhere/a.pdf', '/elsewhere/a.pdf'],
])('after an app update on iOS, corrects the stored path %s to %s', (kept, found) => {
  // Until the next line replaces it, `files.library` is null, as on systems other than iOS, and
  // paths stay as they are.
  expect(VeskFileUtil.getAbsolutePath(kept)).toBe(kept);
  const library = jest.replaceProperty(files, 'library', '/new/Library');
  expect(VeskFileUtil.getAbsolutePath(kept)).toBe(found);
  library.restore();
});

test('shows a toast when the file to open does not exist', async () => {
  const toast = jest.spyOn(ToastUtil, 'show').mockReturnValue();
  // The two results are used up in order by the calls for "/a.pdf"; the empty path never reaches
  // the viewer.
  jest.mocked(fileViewer.open).mockResolvedValueOnce('opened').mockResolvedValueOnce('notFound');
  await VeskFileUtil.openFile('/a.pdf');
  expect(toast).not.toHaveBeenCalled();
  for (const path of ['/a.pdf', '']) await VeskFileUtil.openFile(path);
  expect(toast.mock.calls).toEqual([['文件不存在!'], ['文件不存在!']]);
});

test('the list of local files appends new ones, has no duplicates and keeps the last 200', async () => {
  await SpUtil.getInstance();
  const store = async (...names: string[]) => {
    for (const it of names)
      await VeskFileUtil.storeLocFileEntity(LocalFileEntity.fromJson({ fileLocPath: `/${it}` }));
    return VeskFileUtil.getLocFileEntities().map(it => it.fileLocPath);
  };
  // Storing "a" again removes its earlier entry and appends the new one, so it moves behind "b".
  expect(await store('a', 'b', 'a')).toEqual(['/b', '/a']);
  // 2 + 199 entries are one too many, so the oldest, "/b", is dropped.
  const names = await store(...Array.from({ length: 199 }, (_, index) => String(index)));
  expect([names.length, names[0], names.at(-1)]).toEqual([200, '/a', '/198']);
});
