/*
 * Checks how a reply's headers become an expiry time and a file extension, and how a body that
 * ends too early is noticed. The tests build the response object directly from plain parts, so
 * they send no request.
 */
import { Platform } from 'react-native';

import { VeskHttpGetResponse } from './vesk_http_file_service';

const DAY = 24 * 3600;

/**
 * Lookups in a `Map` are case-sensitive, unlike those in real `Headers`, so names passed here must
 * be lower case.
 */
const replyWith = (headers: Record<string, string>) =>
  new VeskHttpGetResponse(
    { url: '', status: 200, headers: new Map(Object.entries(headers)) as unknown as Headers, body: null },
    new AbortController(),
  );

// A max-age that is not above zero keeps the age found so far, here the default of 604800 seconds.
test.each([
  [undefined, 7 * DAY],
  ['max-age=60', 60],
  ['max-age=0', 7 * DAY],
  ['max-age=-5', 7 * DAY],
  ['max-age=soon', 7 * DAY],
  ['public, Max-Age=60', 60],
  ['no-cache', 0],
  ['no-cache, max-age=60', 60],
  ['max-age=60, no-cache', 0],
])('cache-control %s keeps a file for %d seconds', (header, seconds) => {
  jest.useFakeTimers({ now: 1000 });
  const { validTill } = replyWith(header === undefined ? {} : { 'cache-control': header });
  expect(validTill).toBe(1000 + seconds * 1000);
  jest.useRealTimers();
});

test.each([
  [undefined, ''],
  ['application/pdf', '.pdf'],
  ['image/jpeg; charset=binary', '.jpg'],
  ['audio/mpeg', '.mp3'],
  ['application/msword', '.doc'],
  ['application/vnd.android.package-archive', '.apk'],
  ['chemical/x-pdb', '.x-pdb'],
])('content type %s gives the extension "%s"', (header, extension) => {
  expect(replyWith(header === undefined ? {} : { 'content-type': header }).fileExtension).toBe(extension);
});

test('on Android, a reply with fewer bytes than its content length fails', async () => {
  jest.replaceProperty(Platform, 'OS', 'android');
  // The first read takes 4 of the 8 bytes. The second pops `undefined` from the empty array, which
  // counts as the end with 4 bytes left.
  const pieces = [Buffer.from('half')];
  const reader = { read: async () => ({ value: pieces.pop() }) };
  const headers = new Headers({ 'content-length': '8' });
  const body = { getReader: () => reader } as unknown as ReadableStream<Uint8Array<ArrayBuffer>>;
  const reply = new VeskHttpGetResponse({ url: '', status: 200, headers, body }, new AbortController());
  expect(await reply.read()).toHaveLength(4);
  await expect(reply.read()).rejects.toThrow('4 bytes are missing');
});
