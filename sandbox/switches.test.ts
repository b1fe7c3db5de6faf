import { request } from 'node:http';

import { settings } from '@/vesk/config/settings';

import { withSandbox } from './testing';

withSandbox();

interface Call {
  path?: string;
  headers?: (port: number) => Record<string, string>;
  /** The address from which the request is sent. */
  localAddress?: string;
}

/** Uses Node's HTTP client, because jsdom does not let a test set headers such as `Origin` and `Host`. */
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

test.each<[string, number, Call]>([
  ['a tool on this machine', 200, {}],
  ['the app', 200, { headers: port => ({ origin: `http://localhost:${port}` }) }],
  ['a foreign page', 403, { headers: foreignPage }],
  ['a foreign page with a percent-encoded path', 403, { path: '/%5Ftest/reset', headers: foreignPage }],
  ['a foreign page that publishes an app version', 403, { path: '/_test/version', headers: foreignPage }],
  ['a page that hides its origin', 403, { headers: () => ({ origin: 'null' }) }],
  ['a page that was uploaded', 403, { headers: port => ({ origin: `http://127.0.0.1:${port + 1}` }) }],
  ['a client that uses a foreign host name', 403, { headers: port => ({ host: `other.example:${port}` }) }],
])('`/_test/` endpoints answer a request from %s with status %i', async (_, status, call) => {
  expect(await statusOf(call)).toBe(status);
});

// Only Linux lets a client send from 127.0.0.2 without further setup.
(process.platform === 'linux' ? test : test.skip)('`/_test/` endpoints refuse other machines', async () => {
  expect(await statusOf({ localAddress: '127.0.0.2' })).toBe(403);
});
