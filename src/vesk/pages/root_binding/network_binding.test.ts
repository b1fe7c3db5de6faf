import { connectivity } from '@/platform/device/connectivity';
import { VeskBaseApi } from '@/vesk_base/api/vesk_base_api';
import { NetworkReturnedEvent } from '@/vesk_base/event/network_returned_event';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { NetStatus } from '@/vesk_base/utils/net_status_watcher';
import { NetworkImageUtil } from '@/vesk_base/utils/network_image';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { VeskBase } from '@/vesk_base/vesk_base';
import { PopType } from '@/vesk_base/widgets/loading/loading_progress';
import { openLoading } from '@/vesk_base/widgets/loading/open_loading';

import { NetworkBinding } from './network_binding';

const { NetEnable, NetDisable } = NetStatus;

afterEach(() => jest.useRealTimers());

test('closes the loading overlay when the network is lost, and reports its return once', async () => {
  jest.useFakeTimers();
  void NavigatorUtils.push('/root');
  const onReturn = jest.fn();
  const binding = new NetworkBinding(onReturn);
  binding.start();
  binding.netStatusCallback(NetEnable);
  const loading = openLoading();

  binding.netStatusCallback(NetDisable);
  expect(await loading.closed).toBe(PopType.byTimeOut);
  binding.netStatusCallback(NetDisable);
  expect(VeskApplication.routeObserver.top?.settings.name).toBe('/root');

  expect(onReturn).not.toHaveBeenCalled();
  binding.netStatusCallback(NetEnable);
  binding.netStatusCallback(NetEnable);
  expect(onReturn).toHaveBeenCalledTimes(1);

  binding.dispose();
  binding.netStatusCallback(NetDisable);
  binding.netStatusCallback(NetEnable);
  expect(onReturn).toHaveBeenCalledTimes(1);
});

test('retries failed pictures after an outage and when the user returns to the app', () => {
  const fire = jest.spyOn(VeskApplication.eventBus, 'fire');
  const listen = jest.spyOn(connectivity, 'listen').mockReturnValue(() => {});
  const retry = jest.spyOn(NetworkImageUtil, 'retryFailed').mockReturnValue();
  const binding = new NetworkBinding(() => {});
  binding.start();
  const [report] = listen.mock.lastCall!;
  for (const connection of ['mobile', 'none', 'none', 'mobile', 'wifi'] as const) report(connection);
  expect(retry).toHaveBeenCalledTimes(1);

  // The phone stays connected, but the platform is unreachable for a while.
  for (const status of [NetDisable, NetEnable, NetEnable]) binding.netStatusCallback(status);
  expect(retry).toHaveBeenCalledTimes(2);
  expect(fire.mock.calls).toEqual([[new NetworkReturnedEvent()], [new NetworkReturnedEvent()]]);

  const visibility = jest.spyOn(document, 'visibilityState', 'get');
  const show = (state: DocumentVisibilityState) => {
    visibility.mockReturnValue(state);
    document.dispatchEvent(new Event('visibilitychange'));
  };
  for (const state of ['hidden', 'visible'] as const) show(state);
  expect(retry).toHaveBeenCalledTimes(3);
  binding.dispose();
  for (const state of ['hidden', 'visible'] as const) show(state);
  expect(retry).toHaveBeenCalledTimes(3);
});

test.each([
  { name: 'reports the end of a 6-second outage after 7 seconds', gap: 6000, isBroken: false, returns: [7] },
  {
    name: 'checks the platform less and less often, but every 15 seconds at least, while one endpoint never answers',
    gap: 0,
    isBroken: true,
    returns: [1, 3, 7, 15, 30, 45, 60],
  },
])('after an unanswered request, the app $name', async ({ gap, isBroken, returns }) => {
  jest.useFakeTimers();
  VeskBase.servers = { ...VeskBase.servers, platformUrl: 'http://platform/api/' };
  const start = Date.now();
  const seconds = () => Math.round((Date.now() - start) / 1000);
  globalThis.fetch = async () => {
    if (Date.now() < start + gap) throw new TypeError('Failed to fetch');
    return {} as Response;
  };
  const reported: number[] = [];
  jest.spyOn(VeskApplication.eventBus, 'fire').mockImplementation(() => {
    reported.push(seconds());
    if (isBroken) VeskBaseApi.unanswered.emit();
  });
  const binding = new NetworkBinding(() => {});
  binding.start();
  for (let request = 0; request < 3; request++) VeskBaseApi.unanswered.emit();
  await jest.advanceTimersByTimeAsync(60_000);
  expect(reported).toEqual(returns);
  binding.dispose();
});
