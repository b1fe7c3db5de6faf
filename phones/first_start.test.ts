import { createElement } from 'react';
import { checkMultiple, requestMultiple, requestNotifications, RESULTS } from 'react-native-permissions';
import { create } from 'react-test-renderer';

import { device } from '@/platform/device/device';
import { permissions } from '@/platform/device/permissions';
import { PermissionGroup } from '@/platform/device/permissions_types';
import { initPlugins } from '@/vesk/app/app_plugin';
import { DeviceInfoHelper } from '@/vesk/app/device_info_helper';
import { MyApp } from '@/vesk/app/my_app';
import { PushUtil } from '@/vesk/app/push_util';
import { SplashPage } from '@/vesk/pages/splash/splash_page';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { route, VeskRouter } from '@/vesk_base/router/vesk_router';

import { until } from './until';

test("reads the phone's identifiers only after the user has accepted the privacy policy", async () => {
  const readId = jest.spyOn(device, 'readId');
  const equipmentId = () => DeviceInfoHelper.instance.getEquipmentId();
  const unknown = equipmentId();
  const openRoot = jest.fn(async () => expect(equipmentId()).not.toBe(unknown));
  const main = Promise.resolve({ drawRootAhead: async () => {}, openRoot, openWebPage() {} });
  const start = () => ({ booted: initPlugins(), main });
  VeskRouter.define([route('/', () => createElement(SplashPage, { start }))]);
  void NavigatorUtils.push('/');
  const app = create(createElement(MyApp));
  const acceptButton = () => app.toJSON() && app.root.findAll(it => it.props.text === '同意')[0];
  await until(acceptButton, 'the privacy policy');
  expect(readId).not.toHaveBeenCalled();
  acceptButton()!.props.onPress();
  await until(() => openRoot.mock.calls.length, 'the root page');
  await openRoot.mock.results[0]!.value;
  app.unmount();
});

test("requests the notification permission only after the first page's transition", async () => {
  jest.useFakeTimers();
  PushUtil.checkPushPermission();
  await jest.advanceTimersByTimeAsync(900);
  expect(requestNotifications).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(100);
  expect(requestNotifications).toHaveBeenCalledTimes(1);
});

test('does not request the exact location from a user who has allowed the approximate one', async () => {
  jest
    .mocked(checkMultiple)
    .mockResolvedValueOnce({ fine: RESULTS.DENIED, coarse: RESULTS.GRANTED } as never);
  expect(await permissions.request(PermissionGroup.location)).toBe(true);
  expect(requestMultiple).not.toHaveBeenCalled();
});
