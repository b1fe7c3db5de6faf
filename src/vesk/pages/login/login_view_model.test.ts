import axios from 'axios';
import { md5 } from 'js-md5';

import { registerChannelHandler } from '@/platform/native/channel';
import { SpUtil } from '@/vesk_base/utils/sp_util';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { VeskBase } from '@/vesk_base/vesk_base';

import { withSandbox } from '../../../../sandbox/testing';
import { SignIn } from '../../app/sign_in';
import { Global } from '../../config/global';
import { settings } from '../../config/settings';
import { BeOverdueEvent, LoginOutEvent, LoginSuccessEvent } from '../../event/login/session_events';
import { LoginCodeViewModel } from './login_code_view_model';
import { LoginPasswordViewModel } from './login_password_view_model';

const sandbox = withSandbox();
const fired: object[] = [];
const toasts: unknown[] = [];
const sdk = jest.fn(async (_method: string) => true);
const track = jest.fn();

const ANNA = '13800001001';
const BEN = '13800001002';

beforeAll(async () => {
  await SpUtil.getInstance();
  registerChannelHandler('com.zentro.mcp.plugin/ZLoginPlugin', { invoke: sdk });
  registerChannelHandler('growing_io', { invoke: track });
  VeskApplication.eventBus.on(Object, event => fired.push(event));
  for (const method of ['show', 'showPositiveToast', 'showNegativeToast'] as const)
    jest.spyOn(ToastUtil, method).mockImplementation((...[text]) => void toasts.push(text));
});

beforeEach(async () => {
  await SpUtil.clear();
  for (const list of [fired, toasts]) list.length = 0;
  sdk.mockClear();
  track.mockClear();
});
afterEach(() => jest.useRealTimers());

/** Solves the captcha and returns its token. */
async function solveCaptcha(): Promise<string> {
  const post = async (path: string, body = {}) => (await axios.post(settings.captchaUrl + path, body)).data;
  const { id, question } = await post('question');
  const [one, other] = question.match(/\d+/g).map(Number);
  return (await post('answer', { id, choice: one + other })).validate;
}

async function fetchCode(model: LoginCodeViewModel, phone: string): Promise<string> {
  model.setUserPhone(phone);
  await model.sendSmsCodeFun(await solveCaptcha());
  return (await sandbox.call<{ code: string }>('sms', { phone })).code;
}

function withPassword(phone: string, password: string) {
  const model = new LoginPasswordViewModel();
  model.setUserPhone(phone);
  model.setPassword(password);
  return model;
}

const storedUser = () => Global.getLocalUserAccount()?.name ?? null;

test('signs in with the SMS code, and restores the session after a restart', async () => {
  const model = new LoginCodeViewModel();
  const code = await fetchCode(model, ANNA);
  expect(toasts).toEqual(['验证码已发送，请注意查收!']);
  expect(model.loginEnabled).toBe(false);
  model.setUserCode(code);
  expect(model.loginEnabled).toBe(true);
  expect(await model.login()).toBe(true);

  const { accessToken } = Global.getLocalUserAccount()!;
  expect(storedUser()).toBe('安娜');
  expect(VeskBase.accessToken).toBe(accessToken);
  expect(fired).toEqual([new LoginSuccessEvent()]);
  const [check] = await sandbox.requests('sms/checkCode');
  expect(check!.body).toEqual({ phone: ANNA, code, deviceId: null, version: '1.0.0', clientType: 1 });

  // The sign-in SDK has not created this session and does not know it; that must not end the session.
  sdk.mockResolvedValue(false);
  await SignIn.restore();
  expect(storedUser()).toBe('安娜');
  model.dispose();
});

test('rejects a code after one sign-in, five minutes or five wrong tries', async () => {
  const model = new LoginCodeViewModel();
  const attempt = async (code: string) => {
    toasts.length = 0;
    model.setUserCode(code);
    expect(await model.login()).toBe(false);
    return toasts;
  };
  const gone = ['验证码已失效，请重新获取'];

  const first = await fetchCode(model, ANNA);
  model.setUserCode(first);
  await model.login();
  await SpUtil.clear();
  expect(await attempt(first)).toEqual(gone);

  const late = await fetchCode(model, ANNA);
  await sandbox.call('clock', { time: Date.now() + 301_000 });
  expect(await attempt(late)).toEqual(gone);
  await sandbox.call('clock', { time: null });

  const guessed = await fetchCode(model, ANNA);
  for (let count = 0; count < 5; count++) expect(await attempt('000000')).toEqual(['验证码错误，请重新输入']);
  expect(await attempt(guessed)).toEqual(gone);
  expect(storedUser()).toBeNull();
  model.dispose();
});

test('sends no SMS without a solved captcha, and only one for each captcha', async () => {
  const model = new LoginCodeViewModel();
  model.setUserPhone(ANNA);
  const validate = await solveCaptcha();
  await model.sendSmsCodeFun('made up');
  await model.sendSmsCodeFun(validate);
  await model.sendSmsCodeFun(validate);
  const refusal = '安全验证已失效，请重新验证';
  expect(toasts).toEqual([refusal, '验证码已发送，请注意查收!', refusal]);
  model.dispose();
});

test('allows another code after a minute, even if timers were suspended or the clock was changed', () => {
  jest.useFakeTimers();
  const model = new LoginCodeViewModel();
  expect([model.fetchCodeText, model.canFetchCode]).toEqual(['获取验证码', true]);
  model.startCountdown();
  expect([model.fetchCodeText, model.canFetchCode]).toEqual(['(60)秒重发', false]);
  jest.advanceTimersByTime(1000);
  expect(model.fetchCodeText).toBe('(59)秒重发');
  jest.setSystemTime(Date.now() - 3_600_000);
  jest.advanceTimersByTime(1000);
  expect(model.fetchCodeText).toBe('(58)秒重发');
  jest.setSystemTime(Date.now() + 30_000);
  jest.advanceTimersByTime(28_000);
  expect(model.fetchCodeText).toBe('(0)秒重发');
  jest.advanceTimersByTime(1000);
  expect([model.fetchCodeText, model.canFetchCode]).toEqual(['重发', true]);
  expect(jest.getTimerCount()).toBe(0);

  model.startCountdown();
  model.dispose();
  expect(jest.getTimerCount()).toBe(0);
});

test('signs in with a password, and ignores spaces around it', async () => {
  expect(withPassword(ANNA, 'anna1').loginEnabled).toBe(false);
  expect(withPassword('1380000100', 'anna1001').loginEnabled).toBe(false);
  const model = withPassword(ANNA, ' anna1001 ');
  expect(model.loginEnabled).toBe(true);
  let repliedAt = Infinity;
  const stop = VeskApplication.eventBus.on(LoginSuccessEvent, () => (repliedAt = Date.now()));
  expect(await model.login()).toBe(true);
  stop();
  // The login ends a second after the reply, and only then does the page show its success message.
  expect(Date.now() - repliedAt).toBeGreaterThan(900);

  expect(storedUser()).toBe('安娜');
  const [login] = await sandbox.requests('oauth/login');
  expect(login!.body).toMatchObject({ phone: ANNA, password: md5('anna1001'), type: 1, clientType: 1 });
  expect(track).toHaveBeenCalledWith('trackCustomEvent', {
    eventId: 'loginSucces',
    variable: { loginType_var: '密码登录', loginStatus_var: '登录成功' },
  });
});

test('rejects even the right password for ten minutes after five wrong ones', async () => {
  for (let count = 0; count < 5; count++) await withPassword(ANNA, 'wrong1').login();
  expect(await withPassword(ANNA, 'anna1001').login()).toBe(false);
  expect(toasts).toEqual([...Array(5).fill('手机号或密码错误'), '密码错误次数过多，请10分钟后再试']);
  await sandbox.call('clock', { time: Date.now() + 601_000 });
  expect(await withPassword(ANNA, 'anna1001').login()).toBe(true);
});

test.each([
  { fault: { status: 200, body: '{"code":3602,"message":"账号已过期"}' }, event: true, toast: [] },
  { fault: { status: 500 }, event: false, toast: ['服务器处理异常.请稍后重试.'] },
  { fault: { status: 401 }, event: false, toast: ['登录失败，请稍后重试'] },
])('stays signed out when the server answers $fault', async ({ fault, event, toast }) => {
  await sandbox.spoil({ path: '/app/oauth/login', ...fault });
  expect(await withPassword(ANNA, 'anna1001').login()).toBe(false);
  expect([storedUser(), VeskBase.accessToken]).toEqual([null, null]);
  expect(toasts).toEqual(toast);
  expect(fired.filter(it => it instanceof BeOverdueEvent)).toEqual(
    event ? [new BeOverdueEvent('账号已过期')] : [],
  );
});

test('keeps the current user after a wrong password, and signs out that user when another one signs in', async () => {
  await withPassword(ANNA, 'anna1001').login();
  const annas = VeskBase.accessToken;
  void Global.saveJushAlias('push_1001');

  expect(await withPassword(BEN, 'wrong1').login()).toBe(false);
  expect([storedUser(), VeskBase.accessToken]).toEqual(['安娜', annas]);

  fired.length = 0;
  expect(await withPassword(BEN, 'ben1002').login()).toBe(true);
  expect(fired).toEqual([new LoginOutEvent(), new LoginSuccessEvent()]);
  expect(storedUser()).toBe('本杰明');
  expect(VeskBase.accessToken).toBe(Global.getLocalUserAccount()!.accessToken);
  expect(Global.getJushAlias()).toBe('');
  expect(sdk).toHaveBeenCalledWith('logOut', {});
});

test.each([0, 50])('stays signed out when the page closes %i ms after the request', async time => {
  await sandbox.spoil({ path: '/app/oauth/login', delay: 200 });
  const model = withPassword(ANNA, 'anna1001');
  const login = model.login();
  if (time) await new Promise(resolve => setTimeout(resolve, time));
  model.dispose();
  expect(await login).toBe(false);
  expect([storedUser(), toasts]).toEqual([null, []]);
});
