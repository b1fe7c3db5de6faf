/*
 * Checks that automatic login tells an expired session from a server that gives no answer.
 */
import { secureStore } from '@/platform/storage/secure_store';

import { ztLogin } from './zt_login';

const reply = (status: number, body: string) => async () =>
  ({ ok: status === 200, status, json: async () => JSON.parse(body) }) as Response;

test.each([
  ['returns true while the stored session is valid', reply(200, '{"valid":true}'), true],
  ['returns false when the stored session has expired', reply(200, '{"valid":false}'), false],
  ['rejects while the server restarts', reply(503, '<html>'), 'unknown'],
  [
    'rejects while the server is unreachable',
    () => Promise.reject(new TypeError('Failed to fetch')),
    'unknown',
  ],
])('automatic login %s', async (_, fetch, answer) => {
  // Without a stored login the answer would be false before any request is made.
  await secureStore.write('zt_login', '{"SCN":"kept"}');
  globalThis.fetch = fetch;
  const asked = ztLogin('http://sdk/').invoke('autoLogin', {}) as Promise<boolean>;
  // A rejection becomes 'unknown', so it cannot pass for false.
  expect(await asked.catch(() => 'unknown')).toBe(answer);
});
