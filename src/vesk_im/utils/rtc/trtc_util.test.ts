import { Emitter } from '@/platform/emitter';
import { LogUtil } from '@/platform/log_util';
import { registerChannelHandler } from '@/platform/native/channel';
import { ToastUtil } from '@/vesk_base/utils/toast_util';

import { TrtcUtil } from './trtc_util';

const events = new Emitter<unknown>();
const invoke = jest.fn();
const toast = jest.spyOn(ToastUtil, 'show').mockImplementation();
const send = (name: string, values = {}) => events.emit({ method: { name, ...values } });
const methods = () => invoke.mock.calls.map(([method]) => method);

beforeEach(() => {
  jest.clearAllMocks();
  events.clear();
  registerChannelHandler('trtc_plugin', { events, invoke });
});

test('sends events only to the engine’s owner, and lets only the owner destroy it', () => {
  const util = new TrtcUtil();
  const [live, call] = [{}, {}];
  const [liveHears, callHears] = [jest.fn(), jest.fn()];
  util.init(live, { onEnterRoom: liveHears, onReplaced: () => util.unInit(live) });
  util.unInit(call);
  send('onEnterRoom', { result: 1 });

  util.init(call, { onEnterRoom: callHears });
  util.init(call, { onEnterRoom: callHears });
  util.unregisterCallback(live);
  send('onEnterRoom', { result: 2 });
  util.unInit(call);
  util.unInit(call);
  send('onEnterRoom', { result: 3 });
  expect([liveHears.mock.calls, callHears.mock.calls]).toEqual([[[1]], [[2]]]);
  expect(methods()).toEqual([
    'sharedInstance',
    'destroySharedInstance',
    'sharedInstance',
    'destroySharedInstance',
  ]);
});

test('skips invalid and unknown events', () => {
  const fault = jest.spyOn(LogUtil, 'e').mockImplementation();
  const heard = jest.fn();
  new TrtcUtil().init({}, { onUserVoiceVolume: heard, onUserSubStreamAvailable: heard });
  send('onUserSubStreamAvailable', { userId: 7, available: true });
  send('constructor');
  send('onEnterRoom', { result: 'nobody listens' });
  send('onUserVoiceVolume');
  send('onUserVoiceVolume', { volumeInfos: [{ userId: '', volume: 30 }] });
  expect(heard.mock.calls).toEqual([[[]], [[{ userId: '', volume: 30 }]]]);
  expect(fault).toHaveBeenCalledTimes(1);
});

test('shows some warnings as toasts, and changes the network settings after a lag', () => {
  new TrtcUtil().init({});
  for (const warningCode of [2105, 2110, 5101, 1234]) send('onWarning', { warningCode });
  expect(toast.mock.calls).toEqual([['视频渲染失败'], ['网络已断开']]);
  expect(invoke).toHaveBeenLastCalledWith('setNetworkQosParam', { preference: 1, controlMode: 1 });
});
