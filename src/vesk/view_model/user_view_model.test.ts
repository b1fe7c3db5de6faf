import { registerChannelHandler } from '@/platform/native/channel';
import { SpUtil } from '@/vesk_base/utils/sp_util';
import { VeskBase } from '@/vesk_base/vesk_base';
import { Api } from '@/wexa_http/api';

import { withSandbox } from '../../../sandbox/testing';
import { Global } from '../config/global';
import { UserViewModel } from './user_view_model';

const sandbox = withSandbox();
const track = jest.fn();
const user = UserViewModel.instance;

beforeAll(async () => {
  await SpUtil.getInstance();
  registerChannelHandler('com.zentro.mcp.plugin/ZLoginPlugin', { invoke: async () => true });
  registerChannelHandler('growing_io', { invoke: track });
});
beforeEach(() => track.mockClear());
afterEach(() => jest.useRealTimers());

test('tells the analytics service which user is signed in', async () => {
  const anna = await sandbox.signIn('anna');
  const attributes = { username_ppl: '安娜', phone_ppl: anna.phone };
  await user.userLogin(anna);
  user.updateUserEntity(anna);
  await user.userLogout();
  expect(track.mock.calls).toEqual([
    ['setLoginUserId', { userId: '1001' }],
    ['setLoginUserAttributes', { attributes: { ...attributes, userid_ppl: '1001', gender_ppl: '女' } }],
    ['setLoginUserAttributes', { attributes: { ...attributes, userid_ppl: 1001, gender_ppl: 2 } }],
    ['cleanLoginUserId', {}],
  ]);
});

test.each([
  { chats: 'are connected', isOnline: async () => true, told: 2 },
  { chats: 'are disconnected', isOnline: async () => false, told: 0 },
  { chats: 'fail to answer', isOnline: () => Promise.reject(new Error('down')), told: 0 },
])(
  'a logout ends the session, and sends $told requests to the server if the chats $chats',
  async ({ isOnline, told }) => {
    const end = jest.fn(async () => {});
    user.chats = { isOnline, end, resume: async () => {} };
    await user.userLogin(await sandbox.signIn('anna'));
    await Promise.all([user.userLogout(), user.userLogout()]);

    expect(end).toHaveBeenCalledTimes(1);
    expect([Global.getLocalUserAccount(), VeskBase.accessToken]).toEqual([null, null]);
    expect((await sandbox.requests('/app/oauth/')).map(it => it.status)).toEqual(Array(told).fill(200));
  },
);

test('logout waits for a slow status request, which needs the session', async () => {
  user.chats = { isOnline: async () => true, end: async () => {}, resume: async () => {} };
  await user.userLogin(await sandbox.signIn('anna'));
  await sandbox.spoil({ path: '/app/oauth/*', delay: 300, times: 1 });
  await user.userLogout();
  const told = await sandbox.requests('/app/oauth/');
  expect(told.map(it => [/logout/i.test(it.url), it.status])).toEqual([
    [false, 200],
    [true, 200],
  ]);
});

test('logout completes even if the servers do not answer', async () => {
  user.chats = { isOnline: async () => true, end: async () => {}, resume: async () => {} };
  await user.userLogin(await sandbox.signIn('anna'));
  jest.useFakeTimers();
  const ask = jest.spyOn(Api.prototype, 'start').mockReturnValue(new Promise(() => {}));
  const done = user.userLogout();
  await jest.advanceTimersByTimeAsync(8000);
  await done;
  expect(ask).toHaveBeenCalledTimes(2);
  ask.mockRestore();
  expect(Global.getLocalUserAccount()).toBeNull();
});
