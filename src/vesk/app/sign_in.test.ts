import { registerFarEnd } from '@/platform/native/channel';
import { SpUtil } from '@/vesk_base/utils/sp_util';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { VeskBase } from '@/vesk_base/vesk_base';
import { SendUserInfoEvent } from '@/vesk_webview/event/web_events';

import { withSandbox } from '../../../sandbox/testing';
import { Global } from '../config/global';
import { BeOverdueEvent, LoginOutEvent, LoginSuccessEvent } from '../event/login/session_events';
import { UserViewModel } from '../view_model/user_view_model';
import { Application } from './application';
import { SignIn } from './sign_in';

const sandbox = withSandbox();
const fired: object[] = [];

/** The sign-in SDK, as each test wants it. */
const sdk = {
  login: jest.fn(),
  autoLogin: jest.fn(),
  getLoginInfo: jest.fn(),
  logOut: jest.fn(),
};
const track = jest.fn();

beforeAll(async () => {
  await SpUtil.getInstance();
  registerFarEnd('com.zentro.mcp.plugin/ZLoginPlugin', {
    invoke: method => sdk[method as keyof typeof sdk](),
  });
  registerFarEnd('growing_io', { invoke: track });
  VeskApplication.eventBus.on(Object, event => fired.push(event));
});

beforeEach(async () => {
  await SpUtil.clear();
  fired.length = 0;
  track.mockClear();
  for (const method of Object.values(sdk)) method.mockReset().mockResolvedValue(true);
});

/** Anna has signed in to the SDK, the app does not know of it yet. */
async function annaAtSdk() {
  const user = await sandbox.signIn('anna');
  VeskBase.accessToken = null;
  sdk.getLoginInfo.mockResolvedValue({ SCN: user.accessToken });
  return user;
}

test("the SDK's sign-in becomes a session of the app, once for two requests", async () => {
  const { accessToken } = await annaAtSdk();
  await Promise.all([SignIn.run(), SignIn.run({ tellWebPages: true })]);

  expect(sdk.login).toHaveBeenCalledTimes(1);
  expect(VeskBase.accessToken).toBe(accessToken);
  expect(Global.getLocalUserAccount()).toMatchObject({ name: '安娜', accessToken });
  expect(fired.map(it => it.constructor)).toEqual([SendUserInfoEvent, LoginSuccessEvent]);
});

test('with a full storage nobody is signed in, and the user reads why', async () => {
  await annaAtSdk();
  const toast = jest.spyOn(ToastUtil, 'showNegativeToast').mockReturnValue();
  const storage = jest.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError');
  });
  await SignIn.run();
  storage.mockRestore();
  expect(toast.mock.calls).toEqual([['存储空间不足']]);
  expect([Global.getLocalUserAccount(), VeskBase.accessToken, fired]).toEqual([null, null, []]);
  expect(sdk.logOut).toHaveBeenCalledTimes(1);
  toast.mockRestore();
});

test('who signs in during a log-out waits for its end', async () => {
  await Global.saveUserAccount(await sandbox.signIn('ben'));
  await annaAtSdk();
  sdk.logOut.mockImplementation(() => new Promise(resolve => setTimeout(resolve, 100)));
  void UserViewModel.instance.userLogout();
  await SignIn.run();
  expect(Global.getLocalUserAccount()?.name).toBe('安娜');
});

test.each([
  { reply: '{"code":3602,"message":"账号已过期"}', events: [new BeOverdueEvent('账号已过期')] },
  { reply: '{"code":500,"message":"稍后再试"}', events: [] },
  { reply: '{"code":1,"data":{"name":"安娜"}}', events: [] },
])('a server that answers $reply leaves nobody signed in', async ({ reply, events }) => {
  await annaAtSdk();
  await sandbox.spoil({ path: '/app/oauth/zentro/login', status: 200, body: reply });
  await SignIn.run();

  expect(Global.getLocalUserAccount()).toBeNull();
  expect(VeskBase.accessToken).toBeNull();
  expect(sdk.logOut).toHaveBeenCalled();
  expect(fired).toEqual(events);
});

/** Leaves the storage as it is when the app ends in the middle of a log-out. */
async function closeDuringLogOut() {
  let finish = (_isDone: boolean) => {};
  sdk.logOut.mockImplementationOnce(() => new Promise(resolve => (finish = resolve)));
  const leaving = UserViewModel.instance.userLogout();
  while (!sdk.logOut.mock.calls.length) await new Promise(resolve => setTimeout(resolve, 10));
  const storage = Object.entries(localStorage);
  finish(true);
  await leaving;
  for (const [name, text] of storage) localStorage.setItem(name, text as string);
}

test('a log-out during which the app is closed has ended at the next start', async () => {
  await Global.saveUserAccount(await sandbox.signIn('anna'));
  await closeDuringLogOut();
  expect(Global.getLocalUserAccount()?.name).toBe('安娜');
  Application.start();
  expect(fired).toEqual([]);
  await SignIn.restore();
  expect([Global.getLocalUserAccount(), fired]).toEqual([null, [new LoginOutEvent()]]);
});

test("a visitor's log-out during which the app is closed does not meet who signs in next", async () => {
  await closeDuringLogOut();
  await SignIn.restore();
  await annaAtSdk();
  await SignIn.run();
  expect(fired).toEqual([new LoginSuccessEvent()]);
  sdk.getLoginInfo.mockResolvedValue({ SCN: null });
  await SignIn.restore();
  expect(Global.getLocalUserAccount()?.name).toBe('安娜');
});

test.each([
  { sdkDoes: 'renews the session', autoLogin: async () => true, token: 'new', staysSignedIn: true },
  { sdkDoes: 'has none to give', autoLogin: async () => true, scn: null, token: 'old', staysSignedIn: true },
  { sdkDoes: 'does not know the user', autoLogin: async () => false, token: null, staysSignedIn: false },
  {
    sdkDoes: 'knows nobody, since the servers restart',
    autoLogin: async () => false,
    fault: { status: 502, body: '<html>Bad Gateway</html>' },
    token: 'old',
    staysSignedIn: true,
  },
  {
    sdkDoes: "knows nobody, since a hotel's sign-in page answers in their place",
    autoLogin: async () => false,
    fault: { status: 200, body: '<html>酒店无线网络</html>' },
    token: 'old',
    staysSignedIn: true,
  },
  {
    sdkDoes: 'knows nobody until the connection is there',
    autoLogin: jest.fn().mockResolvedValueOnce(false).mockResolvedValue(true),
    token: 'new',
    staysSignedIn: true,
  },
  {
    sdkDoes: 'cannot tell until the connection is there',
    autoLogin: jest.fn().mockRejectedValueOnce(new Error('offline')).mockResolvedValue(true),
    token: 'new',
    staysSignedIn: true,
  },
  {
    sdkDoes: 'does not work',
    autoLogin: () => Promise.reject(new Error('down')),
    token: 'old',
    staysSignedIn: true,
  },
])('at the start the SDK $sdkDoes', async ({ autoLogin, scn = 'new', fault, token, staysSignedIn }) => {
  const user = await sandbox.signIn('anna');
  user.accessToken = VeskBase.accessToken = 'old';
  await Global.saveUserAccount(user);
  sdk.autoLogin.mockImplementation(autoLogin);
  sdk.getLoginInfo.mockResolvedValue({ SCN: scn });
  if (fault) await sandbox.spoil({ path: '/app/common/open/config', ...fault });

  await SignIn.restore();

  expect(VeskBase.accessToken).toBe(token);
  expect(Global.isLoginUserAccount()).toBe(staysSignedIn);
  expect(fired.some(it => it instanceof LoginOutEvent)).toBe(!staysSignedIn);
  expect(track.mock.calls[0]).toEqual(['setLoginUserId', { userId: String(user.id) }]);
});

test('an answer about the last user does not touch the next one', async () => {
  const anna = await sandbox.signIn('anna');
  const ben = await sandbox.signIn('ben');
  await Global.saveUserAccount(anna);
  sdk.autoLogin.mockImplementation(async () => {
    await Global.saveUserAccount(ben);
    return false;
  });
  await SignIn.restore();
  expect(Global.getLocalUserAccount()?.name).toBe('本杰明');
});
