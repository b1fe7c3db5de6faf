import { device } from '@/platform/device/device';
import { Emitter } from '@/platform/emitter';
import { ChannelError, registerChannelHandler } from '@/platform/native/channel';

import { VeskJpush } from './vesk_jpush';

let jpush: VeskJpush;
let invoke: jest.Mock;
const events = new Emitter<unknown>();
const onUploadError = jest.fn();
const bindAlias = jest.fn();

const bind = (jpushAlias: string) => jpush.bindJpushAlias({ jpushAlias, onUploadError, bindAlias });
const seconds = (count: number) => jest.advanceTimersByTimeAsync(count * 1000);

beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  invoke = jest.fn();
  registerChannelHandler('jpush', { invoke, events });
  jpush = new VeskJpush();
});
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

test('retries a refused alias up to 20 attempts, with growing delays', async () => {
  invoke.mockRejectedValue(new ChannelError('6002', 'time-out'));
  bind('anna');
  await seconds(3.9);
  expect(invoke).toHaveBeenCalledTimes(1);
  await seconds(0.1);
  expect(invoke).toHaveBeenCalledTimes(2);

  await seconds(1000);
  expect(invoke).toHaveBeenCalledTimes(20);
  expect(onUploadError).toHaveBeenCalledTimes(20);
  expect(onUploadError).toHaveBeenCalledWith('JPUSH', 'time-out', '6002', null, 'anna');

  bind('anna');
  expect(invoke).toHaveBeenCalledTimes(21);
});

test('ignores further aliases until the logout', async () => {
  invoke.mockImplementation(async (_, { alias }) => ({ alias }));
  bind('anna');
  bind('ben');
  await seconds(60);
  expect(bindAlias.mock.calls).toEqual([['anna']]);

  jpush.unInitJPush();
  bind('ben');
  await seconds(0);
  expect(bindAlias.mock.calls).toEqual([['anna'], ['ben']]);
});

test.each([
  { state: 'a pending retry', first: () => Promise.reject(new ChannelError('6002')) },
  {
    state: 'a late reply',
    first: () => new Promise(resolve => setTimeout(resolve, 5000, { alias: 'anna' })),
  },
])('after a change of users $state does not bind the previous user', async ({ first }) => {
  invoke.mockImplementationOnce(first).mockImplementation(async (_, { alias }) => ({ alias }));
  bind('anna');
  await seconds(1);
  jpush.unInitJPush();
  bind('ben');
  await seconds(60);
  expect(invoke.mock.calls.map(([, { alias }]) => alias)).toEqual(['anna', 'ben']);
  expect(bindAlias.mock.calls).toEqual([['ben']]);
});

test('new listeners replace the old ones', () => {
  const listeners = () => ({
    onReceiveNotification: jest.fn(),
    onOpenNotification: jest.fn(),
    onReceiveMessage: jest.fn(),
  });
  const [old, current] = [listeners(), listeners()];
  jpush.setJpushListener(old);
  jpush.setJpushListener(current);
  events.emit({ type: 'onOpenNotification', message: { title: '新消息' } });
  expect(old.onOpenNotification).not.toHaveBeenCalled();
  expect(current.onOpenNotification.mock.calls).toEqual([[{ title: '新消息' }]]);
  expect(current.onReceiveNotification).not.toHaveBeenCalled();
});

test.each([
  { osType: 'android', methods: ['clearNotification'] },
  { osType: 'ios', methods: ['applyPushAuthority'] },
  { osType: null, methods: [] },
] as const)('with the system $osType the SDK gets only $methods', async ({ osType, methods }) => {
  jest.replaceProperty(device, 'osType', osType);
  jpush.clearNotification({ notificationId: 7 });
  jpush.iosApplyPushAuthority(false, { delayedSeconds: 1 });
  await seconds(0.9);
  expect(invoke).toHaveBeenCalledTimes(osType === 'android' ? 1 : 0);
  await seconds(0.1);
  expect(invoke.mock.calls.map(([method]) => method)).toEqual(methods);
});
