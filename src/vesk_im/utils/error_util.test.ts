/*
 * Checks which errors end in a toast, an event, a restart of the SDK or a report to the app. Mocks
 * stand in for the toast, the log and the app's upload callback, and a listener on the event bus
 * collects events in `fired`. The tests pass errors to `ImErrorUtil` and then read these
 * recorders, which `beforeEach` empties.
 */
import { LogUtil } from '@/platform/log_util';
import { ChannelError, registerChannelHandler } from '@/platform/native/channel';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';

import { KickedOfflineEvent, UserSigExpiredEvent } from '../event/connection_event';
import { imContext } from '../im_context';
import { VeskIM } from '../vesk_im';
import { ImErrorUtil } from './error_util';
import { AppImClient } from './im/app_im_client';

const toast = jest.spyOn(ToastUtil, 'showNegativeToast').mockImplementation();
const log = jest.spyOn(LogUtil, 'v').mockImplementation();
const upload = jest.fn();
const fired: object[] = [];
VeskApplication.eventBus.on(Object, event => fired.push(event));

beforeEach(() => {
  jest.clearAllMocks();
  fired.length = 0;
  imContext.onUploadError = upload;
});

// `showToast: false` silences only 20012, so 6014 keeps its text. `constructor` must not find the
// member that plain objects inherit.
test.each([
  ['6014', true, '登录状态异常，请您重新登录'],
  ['6014', false, '登录状态异常，请您重新登录'],
  ['80001', true, '文本中可能包含敏感词汇,消息发送失败'],
  ['8510', true, '不允许邀请0个成员,请检查后重试'],
  ['10015', true, '群组ID非法'],
  ['9516', true, 'IM 内部错误'],
  ['20012', true, '您已被禁言，消息发送失败'],
  ['20012', false, undefined],
  ['99999', true, undefined],
  ['constructor', true, undefined],
  [null, true, undefined],
])('for the SDK’s error code %s with `showToast` %s, the user sees "%s"', (code, showToast, text) => {
  ImErrorUtil.handleImErrorCode(code, 'reason', showToast);
  // An unknown code calls the toast with undefined, while a hidden toast is not called at all.
  // Searching the flattened arguments gives undefined for both.
  expect(toast.mock.calls.flat().find(it => it !== undefined)).toBe(text);
  expect(log).toHaveBeenCalledWith(`reason-${code ?? ''}`);
});

test.each([
  ['6206', UserSigExpiredEvent],
  ['6208', KickedOfflineEvent],
])('fires an event for the SDK’s error code %s instead of showing a toast', async (code, event) => {
  ImErrorUtil.handleImException(new ChannelError(code));
  await Promise.resolve();
  expect(fired).toEqual([new event()]);
  expect(toast).not.toHaveBeenCalled();
});

test('starts an SDK that is not running, but does not loop if the start fails with the same error', async () => {
  // The start fails with 6013, the very code that triggers a start, so handling it the usual way
  // would restart forever.
  const start = jest.fn(() => {
    throw new ChannelError('6013');
  });
  registerChannelHandler('easy_im', { invoke: start });
  const { initManager } = AppImClient.instance;
  const restart = jest
    .spyOn(VeskIM.instance, 'initIMSDK')
    .mockImplementation(() => initManager.initSDK(1, false));
  ImErrorUtil.handleImException(new ChannelError('6013'));
  await restart.mock.results[0]!.value;
  expect(restart).toHaveBeenCalledTimes(1);
  expect(start).toHaveBeenCalledTimes(1);

  // A failed start must not block later ones: a new error tries again.
  ImErrorUtil.handleImException(new ChannelError('6013'));
  expect(restart).toHaveBeenCalledTimes(2);
});

test('reports only errors of the SDK to the app', () => {
  // An empty code still counts as the SDK's, since only an undefined code marks other errors.
  ImErrorUtil.handleImException(new ChannelError('', 'reason', 'details'), { conversationID: 'c2c_a' });
  expect(upload).toHaveBeenCalledWith('IM', 'details', { code: '', imId: 'c2c_a' });

  // The empty code has also called the toast, with undefined, so both mocks are emptied before the
  // next checks.
  upload.mockClear();
  toast.mockClear();
  ImErrorUtil.handleImException(new Error('Something else'), { showToast: false });
  expect(toast).not.toHaveBeenCalled();
  ImErrorUtil.handleImException(new Error('Something else'));
  expect(toast).toHaveBeenCalledWith('Something else');
  expect(log).toHaveBeenCalledWith('Something else');
  expect(upload).not.toHaveBeenCalled();
});
