import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';

import { HttpClient } from '@/wexa_http/http_client';

test('sends each GET request to the server instead of answering from a cache', async () => {
  let asked = 0;
  const server = createServer((_, reply) => {
    reply.setHeader('cache-control', 'max-age=60');
    reply.end(String(++asked));
  }).listen(0);
  const { port } = server.address() as AddressInfo;
  const client = new HttpClient({
    timeouts: { connectTimeout: 5000, sendTimeout: 5000, receiveTimeout: 5000 },
    contentType: 'application/json',
  });
  const ask = () => client.request({ method: 'GET', url: `http://127.0.0.1:${port}/order/7` });
  expect([(await ask()).body, (await ask()).body]).toEqual(['1', '2']);
  server.close();
});
