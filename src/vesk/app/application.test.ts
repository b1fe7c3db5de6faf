import { waitFor } from '@testing-library/react';

import { ChannelError, registerChannelHandler } from '@/platform/native/channel';
import { files } from '@/platform/storage/files';
import { SpUtil } from '@/vesk_base/utils/sp_util';
import { VeskBase } from '@/vesk_base/vesk_base';
import { VeskPush } from '@/vesk_push/vesk_push';

import { Global, PrivacyAgreementStatus } from '../config/global';
import { LoginEntity } from '../entity/login/login_entity';
import { Application } from './application';

const SDK = 'com.zentro.mcp.plugin/ZLoginPlugin';

beforeAll(() => SpUtil.getInstance());

beforeEach(async () => {
  await SpUtil.clear();
  await Global.saveUserAccount(LoginEntity.fromJson({ id: 7, accessToken: 'token' }));
  Application.start();
});
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

test.each([
  { sdk: 'fails', logOut: () => Promise.reject(new ChannelError('DOWN')) },
  { sdk: 'never answers', logOut: () => new Promise(() => {}) },
])('a logout ends the session even if the login SDK $sdk', async ({ logOut }) => {
  registerChannelHandler(SDK, { invoke: logOut });
  expect(VeskBase.accessToken).toBe('token');
  jest.useFakeTimers();

  const done = Application.logout();
  await jest.advanceTimersByTimeAsync(5000);
  await done;

  expect(VeskBase.accessToken).toBeNull();
  expect(Global.getLocalUserAccount()).toBeNull();
});

test('a logout deletes the data of web pages before anything else', async () => {
  const calls: string[] = [];
  registerChannelHandler('vesk_webview_clear', { invoke: async method => void calls.push(method) });
  registerChannelHandler(SDK, { invoke: async method => void calls.push(method) });
  await Application.logout();
  expect(calls[0]).toBe('clear');
});

test('a logout clears notifications, badge and push registration before it deletes files', async () => {
  registerChannelHandler(SDK, { invoke: async () => true });
  const push = jest.fn();
  registerChannelHandler('jpush', { invoke: push });
  const setAppBadge = jest.fn(async () => {});
  Object.assign(navigator, { setAppBadge });
  const letGo = jest.spyOn(VeskPush.instance, 'unInitPush');
  // Never resolves, as if Android had suspended the app in the background.
  const clearing = jest.spyOn(files, 'list').mockReturnValue(new Promise(() => {}));
  void Application.logout();
  await waitFor(() => expect(clearing).toHaveBeenCalled());
  expect(push.mock.calls.map(([method]) => method)).toEqual(['clearAllNotifications']);
  expect(setAppBadge).toHaveBeenCalledWith(0);
  expect(letGo).toHaveBeenCalled();
});

test('a logout keeps what belongs to the device and not to the user', async () => {
  registerChannelHandler(SDK, { invoke: async () => true });
  await SpUtil.putString('common_config_info', '{"servicePhone":"4008001234"}');
  void Global.setAgreePrivacyAgreement(3);
  void Global.setAgreeAgreement(true);
  void Global.setPubLiveFristUse(true);
  void Global.saveJushAlias('alias');

  await Application.logout();

  expect(Global.getAPPConfigPhone()).toBe('4008001234');
  expect(Global.isAgreePrivacyAgreement()).toBe(PrivacyAgreementStatus.none);
  expect(Global.isAgreeAgreement()).toBe(true);
  expect(Global.getPubLiveFristUse()).toBe(true);
  expect(Global.getJushAlias()).toBe('');
});

test('a logout deletes the consent to an older privacy policy', async () => {
  registerChannelHandler(SDK, { invoke: async () => true });
  void Global.setAgreePrivacyAgreement(2);
  await Application.logout();
  expect(Global.isAgreePrivacyAgreement()).toBe(PrivacyAgreementStatus.newUser);
});
