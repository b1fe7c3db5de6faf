import { Platform } from 'react-native';
import type { default as Background } from 'react-native-background-actions';

import { stayAlive } from '@/platform/app/stay_alive';
import { permissions } from '@/platform/device/permissions';

import { followAppState } from './app_state';

const sleep = (time: number) => new Promise(resolve => setTimeout(resolve, time));

const onAndroid = Platform.OS === 'android' ? test : test.skip;

onAndroid('a call that begins behind another app asks for its service when the user is back', async () => {
  const show = followAppState();
  jest.spyOn(permissions, 'isGranted').mockResolvedValue(true);
  const { default: background } = jest.requireMock<{ default: typeof Background }>(
    'react-native-background-actions',
  );
  const start = jest.spyOn(background, 'start');

  show('background');
  const endFirst = stayAlive('', '');
  const endSecond = stayAlive('', '');
  await sleep(20);
  expect(start).not.toHaveBeenCalled();
  // This one is over before she looks at the app again.
  endFirst();
  await sleep(20);
  show('active');
  await sleep(20);
  expect(start).toHaveBeenCalledTimes(1);
  endSecond();
});
