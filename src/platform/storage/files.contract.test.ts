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

/** Hands out the first half and breaks. */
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

test('a file is written in pieces, into folders made on the way, and found again', async () => {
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
  ['a source that breaks', broken],
  ['a full disk', () => (faults.isFull = true) && text('new')],
])('%s leaves the old file whole and nothing beside it', async (_, source) => {
  await files.write(path, text('old'));
  await expect(files.write(path, source())).rejects.toThrow();
  await expect(files.write(`${folder}/new`, source())).rejects.toThrow();
  expect(await files.list(folder)).toEqual([path]);
  expect(disk.get(path)).toBe('old');
});
