import { registerChannelHandler } from '@/platform/native/channel';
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

/** The fake login SDK. */
const sdk = {
  login: jest.fn(),
  autoLogin: jest.fn(),
  getLoginInfo: jest.fn(),
  logOut: jest.fn(),
};
const track = jest.fn();

beforeAll(async () => {
  await SpUtil.getInstance();
  registerChannelHandler('com.zentro.mcp.plugin/ZLoginPlugin', {
    invoke: method => sdk[method as keyof typeof sdk](),
  });
  registerChannelHandler('growing_io', { invoke: track });
  VeskApplication.eventBus.on(Object, event => fired.push(event));
});

beforeEach(async () => {
  await SpUtil.clear();
  fired.length = 0;
  track.mockClear();
  for (const method of Object.values(sdk)) method.mockReset().mockResolvedValue(true);
});

/** Anna is logged in to the SDK, but not to the app yet. */
async function annaAtSdk() {
  const user = await sandbox.signIn('anna');
  VeskBase.accessToken = null;
  sdk.getLoginInfo.mockResolvedValue({ SCN: user.accessToken });
  return user;
}

test('two simultaneous calls log in once and start one session of the app', async () => {
  const { accessToken } = await annaAtSdk();
  await Promise.all([SignIn.run(), SignIn.run({ tellWebPages: true })]);

  expect(sdk.login).toHaveBeenCalledTimes(1);
  expect(VeskBase.accessToken).toBe(accessToken);
  expect(Global.getLocalUserAccount()).toMatchObject({ name: '安娜', accessToken });
  expect(fired.map(it => it.constructor)).toEqual([SendUserInfoEvent, LoginSuccessEvent]);
});

test('does not sign in, and says why, when the storage is full', async () => {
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

test('a login during a logout waits until the logout is done', async () => {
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
])('does not sign in when the server replies $reply', async ({ reply, events }) => {
  await annaAtSdk();
  await sandbox.spoil({ path: '/app/oauth/zentro/login', status: 200, body: reply });
  await SignIn.run();

  expect(Global.getLocalUserAccount()).toBeNull();
  expect(VeskBase.accessToken).toBeNull();
  expect(sdk.logOut).toHaveBeenCalled();
  expect(fired).toEqual(events);
});

/** Leaves the storage as if the app had been closed in the middle of a logout. */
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

test('finishes a logout at the next start if the app was closed in the middle of it', async () => {
  await Global.saveUserAccount(await sandbox.signIn('anna'));
  await closeDuringLogOut();
  expect(Global.getLocalUserAccount()?.name).toBe('安娜');
  Application.start();
  expect(fired).toEqual([]);
  await SignIn.restore();
  expect([Global.getLocalUserAccount(), fired]).toEqual([null, [new LoginOutEvent()]]);
});

test('an interrupted logout without a signed-in user does not log out the next user', async () => {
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
  { sdkDoes: 'returns no token', autoLogin: async () => true, scn: null, token: 'old', staysSignedIn: true },
  { sdkDoes: 'does not know the user', autoLogin: async () => false, token: null, staysSignedIn: false },
  {
    sdkDoes: 'finds no user, but the platform replies with a gateway error',
    autoLogin: async () => false,
    fault: { status: 502, body: '<html>Bad Gateway</html>' },
    token: 'old',
    staysSignedIn: true,
  },
  {
    sdkDoes: "finds no user, but a hotel's Wi-Fi replies instead of the platform",
    autoLogin: async () => false,
    fault: { status: 200, body: '<html>酒店无线网络</html>' },
    token: 'old',
    staysSignedIn: true,
  },
  {
    sdkDoes: 'finds no user at first and renews the session on a retry',
    autoLogin: jest.fn().mockResolvedValueOnce(false).mockResolvedValue(true),
    token: 'new',
    staysSignedIn: true,
  },
  {
    sdkDoes: 'fails at first and renews the session on a retry',
    autoLogin: jest.fn().mockRejectedValueOnce(new Error('offline')).mockResolvedValue(true),
    token: 'new',
    staysSignedIn: true,
  },
  {
    sdkDoes: 'always fails',
    autoLogin: () => Promise.reject(new Error('down')),
    token: 'old',
    staysSignedIn: true,
  },
])(
  'when the SDK $sdkDoes at the start of the app, the user stays signed in: $staysSignedIn',
  async ({ autoLogin, scn = 'new', fault, token, staysSignedIn }) => {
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
  },
);

test('a late reply about the previous user does not log out the next one', async () => {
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
