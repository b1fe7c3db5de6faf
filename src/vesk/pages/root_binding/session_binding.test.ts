import { pause } from '@/platform/pause';
import { SpUtil } from '@/vesk_base/utils/sp_util';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { H5NewTokenEvent, H5TokenExpiredEvent } from '@/vesk_webview/event/web_events';

import { withSandbox } from '../../../../sandbox/testing';
import { QueryToBePaidOrderNumApi } from '../../api/orders/query_to_be_paid_order_num_api';
import { SignIn } from '../../app/sign_in';
import { Global } from '../../config/global';
import { UserViewModel } from '../../view_model/user_view_model';
import { SessionBinding } from './session_binding';

jest.mock('@/platform/pause', () => ({ pause: jest.fn(async () => {}) }));
const HEALTHY = {};

const sandbox = withSandbox();
const logout = jest.spyOn(UserViewModel.instance, 'userLogout');
const binding = new SessionBinding();

beforeAll(async () => {
  await SpUtil.getInstance();
  jest.spyOn(ToastUtil, 'showNegativeToast').mockImplementation();
  jest.spyOn(SignIn, 'run').mockResolvedValue();
  binding.start();
});
afterAll(() => binding.dispose());
beforeEach(async () => {
  logout.mockReset().mockResolvedValue();
  await Global.saveUserAccount(await sandbox.signIn('anna'));
});

/** Until the platform has been asked whether the session is over, and that so often. */
async function hearDoubts(count: number) {
  for (let found = 0; found < count; await new Promise(resolve => setTimeout(resolve, 20)))
    found = (await sandbox.requests('oauth/zentro/info')).length;
  await new Promise(resolve => setTimeout(resolve, 50));
}

test.each([
  ['one server does not know the session yet', HEALTHY],
  ['nobody can say whether it is over', { status: 503, body: '<html>' }],
])('a refusal does not end the session while %s', async (_, info) => {
  await sandbox.spoil({ path: '/app/*', status: 401, times: 1 });
  await sandbox.spoil({ path: '/app/oauth/zentro/info', ...info });
  await new QueryToBePaidOrderNumApi().start();
  await hearDoubts(1);
  expect(logout).not.toHaveBeenCalled();
  expect(ToastUtil.showNegativeToast).toHaveBeenCalledWith('服务器异常.请稍后重试.');
});

test('a web page that was refused for a moment gets the session again', async () => {
  const heard = new Promise(resolve => VeskApplication.eventBus.on(H5NewTokenEvent, resolve));
  const { accessToken } = Global.getLocalUserAccount()!;
  VeskApplication.eventBus.fire(new H5TokenExpiredEvent(accessToken!));
  expect(await heard).toEqual(new H5NewTokenEvent(accessToken));
  expect(logout).not.toHaveBeenCalled();
});

test('a refusal that stands ends the session once', async () => {
  await sandbox.call('expire', { user: 'anna' });
  await Promise.all([new QueryToBePaidOrderNumApi().start(), new QueryToBePaidOrderNumApi().start()]);
  await hearDoubts(2);
  expect(logout).toHaveBeenCalledTimes(1);
  expect(pause).toHaveBeenCalled();
});
