import 'react-native-gesture-handler/jestSetup';

import { DeviceEventEmitter, Platform, Text } from 'react-native';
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

beforeEach(() => {
  jest.spyOn(console, 'log').mockImplementation();
  jest.spyOn(console, 'error').mockImplementation(); // react-test-renderer logs that it is deprecated
});

test('the back key asks the back guards of the page and keeps it open if they refuse', async () => {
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

// When the user leaves the app and returns at once, Android mounts a second root view before it unmounts the first.
test('pages open after a second root view has replaced the first', async () => {
  NavigatorUtils.pushRoute('first', () => <Text>first page</Text>, {});
  const old = create(<AppNavigator />);
  await pause(200);
  const young = create(<AppNavigator />);
  await pause(200);
  old.unmount();
  await pause(200);
  NavigatorUtils.pushRoute('second', () => <Text>second page</Text>, {});
  await until(() => young.root.findAll(it => it.props.children === 'second page').length);
  young.unmount();
});
