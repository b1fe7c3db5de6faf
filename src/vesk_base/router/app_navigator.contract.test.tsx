import 'react-native-gesture-handler/jestSetup';

import { DeviceEventEmitter, Platform } from 'react-native';
import { create } from 'react-test-renderer';

import { appLife } from '@/platform/app/app_life';

import { VeskApplication } from '../vesk_application';
import { AppNavigator } from './app_navigator';
import { NavigatorUtils } from './navigator_utils';

function pressBack() {
  if (Platform.OS === 'web') history.back();
  else DeviceEventEmitter.emit('hardwareBackPress');
}

const pause = (time: number) => new Promise(resolve => setTimeout(resolve, time));

async function until(isTrue: () => unknown) {
  while (!isTrue()) await pause(10);
  await pause(200); // for effects and frames that follow
}

test('the back key asks the guards of the page, and nobody goes past them', async () => {
  jest.spyOn(console, 'log').mockImplementation();
  jest.spyOn(console, 'error').mockImplementation(); // the renderer calls itself deprecated
  const listenToBack = jest.spyOn(appLife, 'listenToBack');
  const guard = jest.fn(() => false);
  NavigatorUtils.pushRoute('first', () => null, {});
  NavigatorUtils.pushRoute('guarded', () => null, {}).addBackGuard(guard);

  const app = create(<AppNavigator />);
  await until(() => listenToBack.mock.calls.length);
  pressBack();
  await until(() => guard.mock.calls.length || VeskApplication.routeObserver.routes.length < 2);
  expect([guard.mock.calls.length, VeskApplication.routeObserver.routes.length]).toEqual([1, 2]);
  app.unmount();
  await pause(200);
});
