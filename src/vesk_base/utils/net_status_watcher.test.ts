import { HttpClient } from '@/wexa_http/http_client';

import { VeskBase } from '../vesk_base';
import { NetStatus, NetStatusWatcher } from './net_status_watcher';
import { NetworkImageUtil } from './network_image';

const { NetEnable, NetDisable } = NetStatus;

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('reports the network status after every interval, whatever the server answers', async () => {
  const reports: NetStatus[] = [];
  const fetch = jest.fn();
  globalThis.fetch = fetch;
  VeskBase.servers = { ...VeskBase.servers, platformUrl: 'http://platform/api/' };

  const watcher = NetStatusWatcher.getInstance();
  watcher.addNetStatusListener({ netStatusCallback: status => reports.push(status) });
  watcher.setRequestInterval(15);
  watcher.initNetObserver();
  watcher.initNetObserver();

  await jest.advanceTimersByTimeAsync(14_999);
  expect(fetch).not.toHaveBeenCalled();

  fetch.mockResolvedValueOnce({ status: 500 });
  fetch.mockRejectedValueOnce(new TypeError('Failed to fetch'));
  fetch.mockReturnValueOnce(new Promise(() => {}));
  fetch.mockResolvedValueOnce({ status: 200 });
  await jest.advanceTimersByTimeAsync(1);
  // As if another request of the app had got no reply, so that the next intervals check the network.
  HttpClient.lastRequestAt = Date.now() + 1;
  await jest.advanceTimersByTimeAsync(45_000);
  expect(reports).toEqual([NetEnable, NetDisable, NetDisable, NetEnable]);
  expect(fetch.mock.calls[0][0].href).toBe('http://platform/');
  // The third request gets no reply and has to be aborted.
  expect(fetch.mock.calls[2][1].signal.aborted).toBe(true);

  // Without a new failure the watcher sends no requests, so that the phone's radio can sleep.
  await jest.advanceTimersByTimeAsync(60_000);
  expect([reports.length, reports.at(-1), fetch.mock.calls.length]).toEqual([8, NetEnable, 4]);
  fetch.mockRejectedValueOnce(new TypeError('Failed to fetch'));
  window.dispatchEvent(new Event('offline'));
  await jest.advanceTimersByTimeAsync(15_000);
  expect(reports.at(-1)).toBe(NetDisable);

  // A picture that fails to load triggers a check too: the phone may count as connected although nothing gets through.
  fetch.mockResolvedValueOnce({ status: 200 });
  await jest.advanceTimersByTimeAsync(20_000);
  expect(reports.at(-1)).toBe(NetEnable);
  fetch.mockRejectedValueOnce(new TypeError('Failed to fetch'));
  NetworkImageUtil.listenToRetry(() => {});
  await jest.advanceTimersByTimeAsync(15_000);
  expect(reports.at(-1)).toBe(NetDisable);
});
