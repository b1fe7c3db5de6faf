import CookieManager from '@preeternal/react-native-cookie-manager';

import { registerFarEnd } from '@/platform/native/channel';
import { Application } from '@/vesk/app/application';

test('a log-out takes the web pages their session, before any server has answered', async () => {
  // Nothing goes on after the end of the test.
  jest.useFakeTimers();
  registerFarEnd('com.zentro.mcp.plugin/ZLoginPlugin', { invoke: () => new Promise(() => {}) });
  void Application.logout();
  await Promise.resolve();
  expect(CookieManager.clearAllStores).toHaveBeenCalledTimes(1);
});
