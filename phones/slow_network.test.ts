import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';

import { HttpClient } from '@/wexa_http/http_client';

test('requests that wait within the phone for others to the same host come through', async () => {
  const server = createServer((_, reply) => void setTimeout(() => reply.end('{}'), 600)).listen(0);
  const { port } = server.address() as AddressInfo;
  const client = new HttpClient({
    timeouts: { connectTimeout: 1500, sendTimeout: 1500, receiveTimeout: 1500 },
    contentType: 'application/json',
  });
  const replies = await Promise.all(
    Array.from({ length: 20 }, () => client.request({ method: 'GET', url: `http://127.0.0.1:${port}/` })),
  );
  server.close();
  expect(replies.filter(it => !it.success)).toEqual([]);
});
