import { request } from 'node:http';

import { settings } from '@/vesk/config/settings';

import { withSandbox } from './testing';

withSandbox();

interface Call {
  path?: string;
  headers?: (port: number) => Record<string, string>;
  /** The machine that asks. */
  localAddress?: string;
}

/** Past the browser that the tests pretend to be, which would choose the headers itself. */
const statusOf = ({ path = '/_test/reset', headers, localAddress }: Call) =>
  new Promise((resolve, reject) => {
    const port = Number(new URL(settings.appUrl).port);
    request(
      { method: 'POST', host: '127.0.0.1', port, path, localAddress, headers: headers?.(port) },
      reply => resolve(reply.resume().statusCode),
    )
      .on('error', reject)
      .end();
  });

const foreignPage = () => ({ origin: 'https://other.example' });

test.each<[string, Call, number]>([
  ['a tool on this machine', {}, 200],
  ['the app', { headers: port => ({ origin: `http://localhost:${port}` }) }, 200],
  ['a foreign page', { headers: foreignPage }, 403],
  ['a foreign page that spells the path otherwise', { path: '/%5Ftest/reset', headers: foreignPage }, 403],
  ['a foreign page, for the switch of a subject', { path: '/_test/version', headers: foreignPage }, 403],
  ['a page that hides its origin', { headers: () => ({ origin: 'null' }) }, 403],
  ['an uploaded page', { headers: port => ({ origin: `http://127.0.0.1:${port + 1}` }) }, 403],
  ['a foreign name for this machine', { headers: port => ({ host: `other.example:${port}` }) }, 403],
])('the switches answer %s', async (_, call, status) => {
  expect(await statusOf(call)).toBe(status);
});

// Only Linux has further addresses of its own to ask from.
(process.platform === 'linux' ? test : test.skip)('the switches refuse another machine', async () => {
  expect(await statusOf({ localAddress: '127.0.0.2' })).toBe(403);
});
