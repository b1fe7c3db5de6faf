import { files } from './files';
import { browserFiles, disk, faults } from './testing_disk';

jest.mock(
  'expo-file-system',
  () => jest.requireActual<typeof import('./testing_disk')>('./testing_disk').phoneFiles,
);
Object.defineProperty(globalThis.navigator ?? {}, 'storage', { value: browserFiles });

const text = (...chunks: string[]) => {
  const left = chunks.map(it => Buffer.from(it));
  return async () => left.shift() ?? null;
};

/** A source for `files.write` that returns the first half of the file and then fails. */
const broken = () => {
  const next = text('half');
  return async () => (await next()) ?? Promise.reject(new Error('Connection lost'));
};

const folder = `${files.temporary}/群沟通`;
const path = `${folder}/报价 50%#1?.pdf`;

beforeEach(() => {
  disk.clear();
  disk.set('', null);
  faults.isFull = false;
});

test('writes a file in chunks, creates its folders, and finds it again', async () => {
  expect(await files.size(path)).toBeNull();
  await files.write(path, text('first ', 'second'));
  expect(disk.get(path)).toBe('first second');
  expect(await files.size(path)).toBe(12);
  expect(Buffer.from(await files.read(path)).toString()).toBe('first second');
  expect(await files.list(files.temporary)).toEqual([folder]);
  expect(await files.list(folder)).toEqual([path]);
  expect(await files.size(folder)).toBeNull();

  await expect(files.delete(folder)).rejects.toThrow();
  await files.delete(path);
  await files.delete(folder);
  expect(await files.list(files.temporary)).toEqual([]);
});

test.each([
  ['the source fails', broken],
  ['the disk is full', () => (faults.isFull = true) && text('new')],
])('keeps the old file and leaves no partial one behind when %s', async (_, source) => {
  await files.write(path, text('old'));
  await expect(files.write(path, source())).rejects.toThrow();
  await expect(files.write(`${folder}/new`, source())).rejects.toThrow();
  expect(await files.list(folder)).toEqual([path]);
  expect(disk.get(path)).toBe('old');
});
