import { ChannelError, registerChannelHandler } from '@/platform/native/channel';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { KickedOfflineEvent } from '@/vesk_im/event/connection_event';
import { SyncServerEvent, SyncStatus } from '@/vesk_im/event/conversation_event';
import { imContext } from '@/vesk_im/im_context';
import { VeskIM } from '@/vesk_im/vesk_im';
import { VeskIMApplication } from '@/vesk_im/vesk_im_application';

import { Global } from '../config/global';
import { LoginEntity } from '../entity/login/login_entity';
import { LoginSuccessEvent } from '../event/login/session_events';
import { imSession } from './im_session';

const OUT_OF_REACH = '9508';
const TOO_OFTEN = '70114';

const pass = (seconds = 0) => jest.advanceTimersByTimeAsync(seconds * 1000);
const toast = jest.spyOn(ToastUtil, 'showNegativeToast').mockImplementation();
let error: string | null = null;
let logins = 0;
let isOnline = false;
let logoutTime = 0;

async function logout() {
  if (logoutTime) await new Promise(resolve => setTimeout(resolve, logoutTime));
  isOnline = false;
}

function login() {
  logins++;
  if (error) throw new ChannelError(error);
  isOnline = true;
}

beforeAll(() => {
  registerChannelHandler('easy_im', {
    invoke(method) {
      if (method === 'login') return login();
      if (method === 'logout') return logout();
      return method === 'getLoginStatus' ? (isOnline ? 1 : 3) : null;
    },
  });
  imContext.isInit = true;
  jest.spyOn(VeskIM.instance, 'initIMSDK').mockResolvedValue(true);
  jest.spyOn(VeskIMApplication.instance, 'getConversationList').mockResolvedValue([]);
  jest
    .spyOn(Global, 'getLocalUserAccount')
    .mockReturnValue(LoginEntity.fromJson({ id: 1, tid: 'brask_1', userSign: 'signature' }));
  jest.useFakeTimers({ doNotFake: ['queueMicrotask', 'nextTick'] });
  imSession.follow();
});

async function signIn(fault: string | null) {
  error = fault;
  logins = 0;
  toast.mockClear();
  VeskApplication.eventBus.fire(new LoginSuccessEvent());
  await pass();
}
afterEach(() => imSession.end());

test('retries with a growing delay and a single toast until an unreachable service is back', async () => {
  await signIn(OUT_OF_REACH);
  const counts = [logins];
  for (const pause of [1, 2, 4, 8, 15, 15]) {
    await pass(pause - 0.1);
    counts.push(logins);
    await pass(0.1);
  }
  expect([counts, logins]).toEqual([[1, 1, 2, 3, 4, 5, 6], 7]);
  expect(toast).toHaveBeenCalledTimes(1);
  error = null;
  await pass(60);
  expect([logins, await imSession.isOnline()]).toEqual([8, true]);
});

test('retries a refused login only twice, with long delays', async () => {
  await signIn(TOO_OFTEN);
  await pass(89);
  expect(logins).toBe(1);
  await pass(1000);
  expect(logins).toBe(3);

  await signIn(TOO_OFTEN);
  error = null;
  await pass(90);
  expect([logins, await imSession.isOnline()]).toEqual([2, true]);
});

test('logs in again when the user leaves the app and returns before a slow logout is done', async () => {
  await signIn(null);
  logoutTime = 3000;
  void imSession.end();
  await pass(1);
  void imSession.resume();
  await pass(3);
  logoutTime = 0;
  expect([logins, await imSession.isOnline()]).toEqual([2, true]);
});

test('a refusal no longer delays `resume` once a login has succeeded', async () => {
  await signIn(TOO_OFTEN);
  error = null;
  await VeskIM.instance.loginIM();
  VeskApplication.eventBus.fire(new SyncServerEvent(SyncStatus.ended));
  await imSession.end();
  void imSession.resume();
  await pass();
  expect(await imSession.isOnline()).toBe(true);
});

test('`resume` retries at once, with one login for simultaneous calls', async () => {
  await signIn(OUT_OF_REACH);
  error = null;
  await Promise.all([imSession.resume(), imSession.resume()]);
  expect([logins, await imSession.isOnline()]).toEqual([2, true]);
  await pass(60);
  await imSession.resume();
  expect(logins).toBe(2);
});

test.each([
  ['a logout', OUT_OF_REACH, () => imSession.end()],
  ['a login on another phone', OUT_OF_REACH, () => VeskApplication.eventBus.fire(new KickedOfflineEvent())],
  ['a refusal, even if `resume` is called', TOO_OFTEN, () => imSession.resume()],
])('does not retry within a minute after %s', async (_, fault, end) => {
  await signIn(fault);
  await end();
  await pass(60);
  expect(logins).toBe(1);
});
