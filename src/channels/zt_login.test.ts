import { secureStore } from '@/platform/storage/secure_store';

import { ztLogin } from './zt_login';

const reply = (status: number, body: string) => async () =>
  ({ ok: status === 200, status, json: async () => JSON.parse(body) }) as Response;

test.each([
  ['knows her', reply(200, '{"valid":true}'), true],
  ['knows her no more', reply(200, '{"valid":false}'), false],
  ['restarts', reply(503, '<html>'), 'unknown'],
  ['is out of reach', () => Promise.reject(new TypeError('Failed to fetch')), 'unknown'],
])('a kept sign-in while its server %s', async (_, fetch, answer) => {
  await secureStore.write('zt_login', '{"SCN":"kept"}');
  globalThis.fetch = fetch;
  const asked = ztLogin('http://sdk/').invoke('autoLogin', {}) as Promise<boolean>;
  expect(await asked.catch(() => 'unknown')).toBe(answer);
});
