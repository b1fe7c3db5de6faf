/*
 * Tests the client's timeouts, cancellation and error mapping. Most tests swap `axios.request` for
 * a network that stays silent and move a fake clock, so that the idle timers alone decide when a
 * request ends. The last test uses real timers and a local server, since it needs a connection
 * that really breaks.
 */
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';

import axios, { type AxiosRequestConfig, CanceledError } from 'axios';

import { HttpClient } from './http_client';

/**
 * The three limits differ, so the moment of failure shows which phase was being timed.
 */
const { connectTimeout, sendTimeout, receiveTimeout } = {
  connectTimeout: 1000,
  sendTimeout: 2000,
  receiveTimeout: 3000,
};
const client = new HttpClient({
  timeouts: { connectTimeout, sendTimeout, receiveTimeout },
  contentType: 'application/json',
});

/** A fake network that never answers. It reports progress when the test says so, and ends only by being cancelled. */
function silentNetwork() {
  // Keeps the first request's config, so with several requests running, `sent` and `received`
  // report progress for the first one.
  let config!: AxiosRequestConfig;
  jest.spyOn(axios, 'request').mockImplementation(it => {
    config ??= it;
    return new Promise((_, reject) => {
      it.signal!.addEventListener!('abort', () => reject(new CanceledError()));
    });
  });
  return {
    sent: (progress: number, loaded?: number) => config.onUploadProgress!({ progress, loaded } as never),
    received: () => config.onDownloadProgress!({} as never),
  };
}

beforeEach(() => {
  jest.useFakeTimers();
});
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

// The third column lists progress signs, sent 900 ms apart: a number is the uploaded share, and 1
// moves the request on to waiting for the reply. In the last row the signs alone take 3600 ms,
// more than any limit, yet the request survives because each sign restarts the timer.
test.each([
  ['connectTimeout', connectTimeout, []],
  ['sendTimeout', sendTimeout, [0.1, 0.5]],
  ['receiveTimeout', receiveTimeout, [0.5, 1]],
  ['receiveTimeout', receiveTimeout, [0.5, 1, 'received', 'received']],
])(
  'fails with %s after %d ms without progress, however long the request has run',
  async (errorType, limit, signs) => {
    const network = silentNetwork();
    const ended = jest.fn();
    const call = client.request({ method: 'POST', url: 'http://a.test/' }).then(ended);
    for (const sign of signs) {
      await jest.advanceTimersByTimeAsync(900);
      if (typeof sign === 'number') network.sent(sign);
      else network.received();
    }
    await jest.advanceTimersByTimeAsync(limit - 1);
    expect(ended).not.toHaveBeenCalled();
    await jest.advanceTimersByTimeAsync(1);
    await call;
    expect(ended).toHaveBeenCalledWith(expect.objectContaining({ success: false, statusCode: 0, errorType }));
  },
);

test('a request queued behind others to the same host gets its full time as long as they make progress', async () => {
  const network = silentNetwork();
  const ends: string[] = [];
  for (const name of ['1st', '2nd', '3rd', '4th', '5th'])
    void client.request({ method: 'GET', url: 'http://a.test/' }).then(() => ends.push(name));
  // At 999 ms the first request makes progress, which restarts the timer of the fifth, the only
  // one beyond the four parallel places. The second to fourth still fail at 1000 ms; the fifth
  // lasts until 999 + 1000 = 1999 ms.
  await jest.advanceTimersByTimeAsync(connectTimeout - 1);
  network.received();
  await jest.advanceTimersByTimeAsync(connectTimeout - 1);
  expect(ends).toEqual(['2nd', '3rd', '4th']);
  await jest.advanceTimersByTimeAsync(1);
  expect(ends).toContain('5th');
  // Lets the first request time out too, so that it leaves the list of requests per host, which
  // the whole module shares.
  await jest.advanceTimersByTimeAsync(receiveTimeout);
});

test('waits longer for the reply while the system may still be sending the upload from its buffer', async () => {
  const network = silentNetwork();
  const ended = jest.fn();
  void client.request({ method: 'POST', url: 'http://a.test/' }).then(ended);
  await jest.advanceTimersByTimeAsync(1);
  network.sent(1, 500_000);
  // 500,000 bytes at 25,000 bytes per second add 20,000 ms to the 3000 ms limit, so this stops 1
  // ms short of the end.
  await jest.advanceTimersByTimeAsync(receiveTimeout + 19_999);
  expect(ended).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(1);
  expect(ended).toHaveBeenCalledTimes(1);
});

test('ignores progress events after the end of the request', async () => {
  const network = silentNetwork();
  const controller = new AbortController();
  const call = client.request({ method: 'POST', url: 'http://a.test/', signal: controller.signal });
  await jest.advanceTimersByTimeAsync(1);
  controller.abort();
  expect((await call).errorType).toBe('cancel');
  // The signal is already aborted, so this late event must not start a new timer.
  network.received();
  expect(jest.getTimerCount()).toBe(0);
});

test('reports a connection that the server closes without a reply as a socket error', async () => {
  // Real network traffic does not advance with the fake clock that `beforeEach` installs.
  jest.useRealTimers();
  // jsdom logs broken connections to the console.
  jest.spyOn(console, 'error').mockImplementation();
  const server = createServer(({ socket }) => socket.destroy()).listen(0);
  const { port } = server.address() as AddressInfo;
  const reply = await client.request({ method: 'GET', url: `http://127.0.0.1:${port}/` });
  server.close();
  expect(reply).toMatchObject({ success: false, errorType: 'other', clientError: { name: 'SocketError' } });
});
