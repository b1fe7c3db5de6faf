import { connectivity } from '@/platform/device/connectivity';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { NetStatus } from '@/vesk_base/utils/net_status_watcher';
import { NetworkImageUtil } from '@/vesk_base/utils/network_image';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { PopType } from '@/vesk_base/widgets/loading/loading_progress';
import { openLoading } from '@/vesk_base/widgets/loading/open_loading';

import { NetworkReturnedEvent } from '../../event/app/network_returned_event';
import { NetworkBinding } from './network_binding';

const { NetEnable, NetDisable } = NetStatus;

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
  jest.useRealTimers();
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
