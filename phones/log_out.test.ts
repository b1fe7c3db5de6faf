import CookieManager from '@preeternal/react-native-cookie-manager';

import { registerChannelHandler } from '@/platform/native/channel';
import { Application } from '@/vesk/app/application';
import { VeskBase } from '@/vesk_base/vesk_base';
import type { HttpClient, Interceptor, SentRequest } from '@/wexa_http/http_client';
import { Response } from '@/wexa_http/response';

test('clears the cookies of web pages on logout without waiting for a server', async () => {
  // Pending timers must not run after the test.
  jest.useFakeTimers();
  registerChannelHandler('com.zentro.mcp.plugin/ZLoginPlugin', { invoke: () => new Promise(() => {}) });
  void Application.logout();
  await Promise.resolve();
  expect(CookieManager.clearAllStores).toHaveBeenCalledTimes(1);
});

test("does not send the previous user's cookies, not even one from a late reply", async () => {
  const interceptors: Interceptor[] = [];
  VeskBase.init({ interceptors } as HttpClient, {
    ownOrigins: [],
    platformUrl: '',
    robotUrl: '',
    logTag: '',
  });
  const send = async (wayBack = Promise.resolve()) => {
    const request: SentRequest = { method: 'GET', url: 'https://api.example/app/user', headers: {} };
    const reply = new Response({ headers: { 'set-cookie': ['session=anna; Path=/'] } });
    await interceptors[0]!.intercept(request, () => wayBack.then(() => reply));
    return request.headers.Cookie;
  };
  expect([await send(), await send()]).toEqual([undefined, 'session=anna']);
  let arrive = () => {};
  const late = send(new Promise(resolve => (arrive = resolve)));
  VeskBase.endSession();
  arrive();
  await late;
  expect(await send()).toBeUndefined();
});
