/*
 * Checks when `SessionBinding` ends a session and what it answers to web pages, against a sandbox
 * server. Refused requests and expired-token events go in; the platform checks, logouts, toasts
 * and new-token events that follow are counted. One binding serves all tests, so `beforeEach`
 * clears the recorded calls and signs in again.
 */
import { SpUtil } from '@/vesk_base/utils/sp_util';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { VeskBase } from '@/vesk_base/vesk_base';
import { H5NewTokenEvent, H5TokenExpiredEvent } from '@/vesk_webview/event/web_events';

import { withSandbox } from '../../../../sandbox/testing';
import { QueryToBePaidOrderNumApi } from '../../api/orders/query_to_be_paid_order_num_api';
import { SignIn } from '../../app/sign_in';
import { Global } from '../../config/global';
import { UserViewModel } from '../../view_model/user_view_model';
import { SessionBinding } from './session_binding';

const HEALTHY = {};

const sandbox = withSandbox();
const logout = jest.spyOn(UserViewModel.instance, 'userLogout');
const toast = jest.spyOn(ToastUtil, 'showNegativeToast').mockImplementation();
const binding = new SessionBinding();
/** The new tokens that web pages got. */
const answers: object[] = [];

beforeAll(async () => {
  await SpUtil.getInstance();
  jest.spyOn(SignIn, 'run').mockResolvedValue();
  binding.start();
  VeskApplication.eventBus.on(H5NewTokenEvent, it => answers.push(it));
});
afterAll(() => binding.dispose());
beforeEach(async () => {
  answers.length = 0;
  toast.mockClear();
  // The logout is replaced by an empty one, so the user stays signed in and only the calls count.
  logout.mockReset().mockResolvedValue();
  await Global.saveUserAccount(await sandbox.signIn('anna'));
});

/**
 * Firing an event does not wait for asynchronous handlers, so give them time to finish.
 */
const settled = () => new Promise(resolve => setTimeout(resolve, 50));
const tellExpired = async (token: string) => {
  VeskApplication.eventBus.fire(new H5TokenExpiredEvent(token));
  await settled();
};
const checks = async () => (await sandbox.requests('oauth/zentro/info')).length;

test.each([
  ['the platform accepts the session', HEALTHY],
  ['the platform answers with a gateway error', { status: 503, body: '<html>' }],
])(
  'a refused request or web page does not end the session while %s; each one checks again',
  async (_, info) => {
    await sandbox.spoil({ path: '/app/oauth/zentro/info', ...info });
    const refuse = async () => {
      // `times: 1` spends the 401 on the order request, so the check that follows gets the answer
      // set up above.
      await sandbox.spoil({ path: '/app/*', status: 401, times: 1 });
      await new QueryToBePaidOrderNumApi().start();
    };
    // The web page must send the current token: any other would be answered at once, without a
    // check.
    const reports = [refuse, refuse, () => tellExpired(VeskBase.accessToken!)];
    for (const [index, report] of reports.entries()) {
      await report();
      // The toast comes at the end of a check that keeps the session. Waiting for it keeps the
      // reports apart, as overlapping ones would share a check: after the third report there are
      // three toasts and three checks.
      while (toast.mock.calls.length <= index) await settled();
      expect(await checks()).toBe(index + 1);
    }
    expect(answers).toEqual([]);
    expect(toast).toHaveBeenCalledWith('服务器异常.请稍后重试.');
    expect(logout).not.toHaveBeenCalled();
  },
);

test('does not end an expired session that the login SDK is renewing; web pages get the new token', async () => {
  await sandbox.call('expire', { user: 'anna' });
  let renew = () => {};
  // Holds the check at its first step, where it waits for the SDK, until `renew` is called.
  SignIn.restored = new Promise(resolve => (renew = resolve));
  await tellExpired(VeskBase.accessToken!);
  await new QueryToBePaidOrderNumApi().start();
  const user = await sandbox.signIn('anna');
  // Saved before `renew`, so the waiting check finds a different token and stops without asking
  // the platform. Hence zero checks below.
  await Global.saveUserAccount(user);
  renew();
  await settled();
  expect(answers).toStrictEqual([new H5NewTokenEvent(user.accessToken)]);
  expect([await checks(), logout.mock.calls.length]).toEqual([0, 0]);
});

test('checks and ends an expired session once, even if two requests are refused', async () => {
  await sandbox.call('expire', { user: 'anna' });
  await Promise.all([new QueryToBePaidOrderNumApi().start(), new QueryToBePaidOrderNumApi().start()]);
  while (!logout.mock.calls.length) await settled();
  // Leaves time for a second logout, which would otherwise go unnoticed.
  await settled();
  expect([await checks(), logout.mock.calls.length]).toEqual([1, 1]);
});

// Columns: the token that the page sends, the current one (null for a visitor) and the expected
// answers. In the last row `String(null)` equals the sent text, so the page counts as up to date
// and gets no answer.
test.each([
  ['the current token', 'current', 'current', []],
  ['an older token', 'older', 'current', [new H5NewTokenEvent('current')]],
  ['no token', '', 'current', [new H5NewTokenEvent('current')]],
  ['the token of a user who has logged out', 'older', null, [new H5NewTokenEvent(null)]],
  ['the text "null" of a visitor', 'null', null, []],
])('a web page never gets its expired token back after it sends %s', async (_, token, current, expected) => {
  const user = Global.getLocalUserAccount()!;
  user.accessToken = current;
  await Global.saveUserAccount(current ? user : null);
  await tellExpired(token);
  expect(answers).toStrictEqual(expected);
});
