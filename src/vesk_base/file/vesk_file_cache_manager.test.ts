/*
 * Runs the cache manager on an in-memory disk, with a fake `fetch` and a fake clock. Each test
 * puts the server's answers into `replies`, gets files through `get`, and then compares the
 * reported events, the recorded `requests` and the contents of `disk`. The manager is one instance
 * shared by all tests, so the disk, `localStorage` and both records are emptied before each one.
 */
import { browserFiles, disk } from '@/platform/storage/testing_disk';

import { VeskDownloadCacheManager } from './vesk_file_cache_manager';
import type { FileEvent } from './vesk_web_helper';

interface Reply {
  status?: number;
  headers?: Record<string, string>;
  /** A rejected piece stands for a lost connection. */
  pieces?: (string | Promise<string>)[];
}

const cache = VeskDownloadCacheManager.instance;
const FOLDER = '/documents/download';
/**
 * A promise in place of a reply holds back the whole response, while a promise among its `pieces`
 * holds back or breaks only the body.
 */
const replies = new Map<string, Reply | Promise<Reply>>();
let requests: { url: string; tag?: string }[];

beforeEach(() => {
  Object.defineProperty(navigator, 'storage', { value: browserFiles, configurable: true });
  disk.clear();
  // Folders are entries with the value null; this one is the root.
  disk.set('', null);
  localStorage.clear();
  replies.clear();
  requests = [];
  // Expiry and timeouts now depend only on how far a test moves the clock.
  jest.useFakeTimers({ now: 0 });
  globalThis.fetch = (async (url: string, { headers }: { headers: Record<string, string> }) => {
    requests.push({ url, tag: headers['if-none-match'] });
    // A URL without a prepared reply is answered with status 200 and the URL itself as content.
    const { status = 200, headers: named = {}, pieces = [url] } = (await replies.get(url)) ?? {};
    // Copied, so that one reply can serve several requests.
    const left = [...pieces];
    const read = async () => ({ value: left.length ? Buffer.from(await left.shift()!) : undefined });
    // Unlike real `Headers`, a `Map` is case-sensitive, so replies name their headers in lower
    // case.
    return { status, headers: new Map(Object.entries(named)), body: { getReader: () => ({ read }) } };
  }) as unknown as typeof fetch;
});
afterEach(() => jest.useRealTimers());

/**
 * Passed along with the request to tell the cache where to store the file: "x" and "pdf" become
 * "x.pdf".
 */
const named = (name: string, type = 'pdf') => ({
  'file-name': encodeURIComponent(name),
  'file-type': type,
});

/** Gets a file, and returns the reported progress and the contents of the reported files. */
async function get(url: string, options?: { key?: string; headers?: Record<string, string> }) {
  const events: unknown[] = [];
  // Reads the content while the event is being reported, since a later download may replace the
  // file.
  const listen = (event: FileEvent) =>
    events.push('file' in event ? disk.get(event.file.path) : event.progress);
  await cache.getFileStream(url, listen, options);
  return events;
}

/**
 * Moves the date without firing any timers.
 */
const later = (days: number) => jest.setSystemTime(Date.now() + days * 24 * 3600 * 1000);

test('reports the progress, stores the file under its name and does not fetch it again while it is valid', async () => {
  // Each piece has 4 of the 8 announced bytes, hence the progress 0.5 and 1.
  replies.set('a', { headers: { 'content-length': '8' }, pieces: ['half', 'half'] });
  expect(await get('a', { headers: named('群沟通/文件/报价') })).toEqual([0.5, 1, 'halfhalf']);
  expect(disk.get(`${FOLDER}/群沟通/文件/报价.pdf`)).toBe('halfhalf');
  later(6.9);
  expect(await get('a')).toEqual(['halfhalf']);
  expect(requests).toHaveLength(1);
});

// Status 304 keeps the stored ETag for the next request. The changed file arrives without one, so
// the old ETag must be dropped: it would describe content that is no longer on the disk.
test.each([
  ['unchanged', { status: 304 }, 'old', 'tag'],
  ['changed', { pieces: ['new'] }, 'new', undefined],
])('returns an expired file at once, then the %s one of the server', async (_, reply, content, nextTag) => {
  replies.set('a', { headers: { etag: 'tag' }, pieces: ['old'] });
  await get('a', { headers: named('x') });
  later(8);
  replies.set('a', reply);
  expect(await get('a', { headers: named('x') })).toEqual(['old', content]);
  later(8);
  await get('a');
  expect(requests.map(it => it.tag)).toEqual([undefined, 'tag', nextTag]);
});

test('downloads a file again that was deleted, without sending its ETag', async () => {
  replies.set('a', { headers: { etag: 'tag' } });
  await get('a', { headers: named('x') });
  // The index still lists the file, but a 304 reply would now bring no content, so the ETag must
  // not be sent.
  disk.delete(`${FOLDER}/x.pdf`);
  expect(await cache.getFileFromCache('a')).toBeNull();
  expect(await get('a')).toEqual(['a']);
  expect(requests.at(-1)!.tag).toBeUndefined();
});

test.each<[string, Reply]>([
  ['a lost connection', { pieces: ['ne', Promise.reject(new Error('Connection lost'))] }],
  ['an error status', { status: 404 }],
  ["a Wi-Fi's login page", { headers: { 'content-type': 'text/html; charset=utf-8' } }],
  ['status 304 without a cached file', { status: 304 }],
])('%s fails the download and leaves the old file unchanged', async (_, bad) => {
  replies.set('a', { pieces: ['old'] });
  await get('a', { headers: named('x') });
  replies.set('a', bad);
  replies.set('b', bad);
  later(8);
  // With a cached file, `getFileStream` swallows the failure, because the caller has already
  // received the old file.
  expect((await get('a', { headers: named('x') })).at(-1)).toBe('old');
  await expect(get('b', { headers: named('y') })).rejects.toThrow();
  // Nothing is left of the failed downloads, not even the piece that arrived before the connection
  // was lost.
  expect([...disk.keys()].filter(it => it.startsWith(`${FOLDER}/`))).toEqual([`${FOLDER}/x.pdf`]);
});

test('restarts a download that failed in the background once the app is in the foreground again', async () => {
  const show = (state: DocumentVisibilityState) => {
    jest.spyOn(document, 'visibilityState', 'get').mockReturnValue(state);
    document.dispatchEvent(new Event('visibilitychange'));
  };
  let breakOff = (_reason: Error) => {};
  replies.set('a', { pieces: ['ha', new Promise<never>((_, reject) => (breakOff = reject))] });
  const file = get('a');
  // Advancing by 0 ms lets pending promises continue while the time stands still.
  await jest.advanceTimersByTimeAsync(0);
  show('hidden');
  breakOff(new Error('Connection lost'));
  await jest.advanceTimersByTimeAsync(0);
  // No second request is made while the app is hidden.
  expect(requests).toHaveLength(1);
  replies.delete('a');
  show('visible');
  // The caller's promise stayed pending through the failure, and the piece "ha" of the first
  // attempt is not in the result.
  expect(await file).toEqual(['a']);
});

test('runs ten downloads at a time, shares equal ones, and times out silent ones after 30 seconds', async () => {
  const never = new Promise<never>(() => {});
  const names = Array.from({ length: 12 }, (_, index) => `${index}`);
  // Download 3 sends its headers and then stalls in the body, whereas the other nine never answer;
  // both kinds of silence must time out.
  for (const name of names.slice(0, 10)) replies.set(name, name === '3' ? { pieces: [never] } : never);
  const all = Promise.allSettled([...names, '11'].map(it => get(it)));
  await jest.advanceTimersByTimeAsync(0);
  expect(requests.map(it => it.url)).toEqual(names.slice(0, 10));

  await jest.advanceTimersByTimeAsync(30_000);
  const ends = (await all).map(it => (it.status === 'fulfilled' ? it.value : 'failed'));
  // The ten timeouts free their places, so 10 and 11 can run. There are 13 results but only 12
  // requests, because both calls for 11 share one.
  expect(ends).toEqual([...Array(10).fill('failed'), ['10'], ['11'], ['11']]);
  expect(requests).toHaveLength(12);
  expect(await get('3x')).toEqual(['3x']);
});

test('files of the same name do not overwrite each other, even when downloaded together', async () => {
  const headers = named('合同');
  // Neither file is stored yet when the other one needs its name, so looking at the disk alone
  // could not tell the names apart.
  await Promise.all([get('a', { headers }), get('b', { headers })]);
  expect(await get('c', { headers })).toEqual(['c']);
  later(8);
  // Each expired file still has its own content. The fresh downloads replace the three files and
  // do not add others.
  for (const url of ['a', 'b', 'c']) expect(await get(url, { headers })).toEqual([url, url]);
  expect([...disk.keys()].filter(it => it.includes('合同'))).toHaveLength(3);
});

// A path is refused if any part between slashes is empty, "." or "..", as in "/x" and "a//x".
test.each(['../x', '/x', 'a/../../x', 'a//x', './x'])('refuses the unsafe file name %s', async name => {
  await expect(get('a', { headers: named(name) })).rejects.toThrow();
  expect([...disk.keys()]).toEqual(['']);
});

test('keeps the 200 last used files, and none that was unused for 30 days', async () => {
  for (let index = 0; index < 200; index++) {
    await get(`${index}`);
    jest.setSystemTime(index + 1);
  }
  // Reading counts as use, so file 1 is now the one unused for longest, and storing the 201st file
  // removes it instead of file 0.
  await cache.getFileFromCache('0');
  await get('200');
  expect(await cache.getFileFromCache('0')).not.toBeNull();
  expect(await cache.getFileFromCache('1')).toBeNull();
  later(31);
  // Storing a file also removes those that are too old, from the disk as well as from the index.
  await get('new');
  expect([...disk.keys()].filter(it => it.startsWith(`${FOLDER}/`))).toHaveLength(1);
});
