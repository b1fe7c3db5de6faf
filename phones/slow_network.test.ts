import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { setTimeout as sleep } from 'node:timers/promises';

import { Platform } from 'react-native';

import { VeskHttpFileService } from '@/vesk_base/file/vesk_http_file_service';
import { HttpClient } from '@/wexa_http/http_client';

test("does not time out requests that wait in the phone's queue for the same host", async () => {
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

// Not on iOS, which reports neither data nor an error if the connection broke before the app began to read.
const onAndroid = Platform.OS === 'android' ? test : test.skip;

onAndroid('rejects a download whose connection broke before the app read from it', async () => {
  const server = createServer((_, reply) => {
    reply.writeHead(200, { 'content-length': '8' }).write('half');
    setTimeout(() => reply.destroy(), 20);
  }).listen(0);
  const { port } = server.address() as AddressInfo;
  const reply = await VeskHttpFileService.get(`http://127.0.0.1:${port}/`, {});
  await sleep(100);
  expect(Buffer.from((await reply.read())!).toString()).toBe('half');
  await expect(reply.read()).rejects.toThrow('4 bytes are missing');
  server.close();
});
