import { Platform } from 'react-native';
import { create } from 'react-test-renderer';

import { AppRoute, type RouteOptions } from '@/vesk_base/router/app_route';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { DarkBars } from '@/vesk_base/widgets/dark_bars';
import { Surround } from '@/vesk_base/widgets/scope';

import { until } from './until';

const { expo } = globalThis as unknown as { expo: { modules: { SystemButtons: { setDark: jest.Mock } } } };

test("darkens Android's navigation bar while a dark page is visible", async () => {
  const told = () => expo.modules.SystemButtons.setDark.mock.calls.map(([isDark]) => isDark);
  const stack = VeskApplication.routeObserver;
  const route = (options?: RouteOptions) => new AppRoute({ name: '/', arguments: null }, () => null, options);
  const [dark, light] = [route(), route()];
  stack.push(dark);
  const page = create(
    <Surround route={dark} scope={null} holder={null}>
      <DarkBars />
    </Surround>,
  );
  if (Platform.OS === 'android') await until(() => told().length === 1, 'the dark page');
  stack.push(route({ kind: 'popup', seeThrough: true }));
  stack.push(light);
  if (Platform.OS === 'android') await until(() => told().length === 2, 'the light page');
  stack.remove(light);
  if (Platform.OS === 'android') await until(() => told().length === 3, 'the dark page again');
  page.unmount();
  if (Platform.OS === 'android') await until(() => told().length === 4, 'the end');
  expect(told()).toEqual(Platform.OS === 'android' ? [true, false, true, false] : []);
});
