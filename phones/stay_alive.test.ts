import { Platform } from 'react-native';
import type { default as Background } from 'react-native-background-actions';

import { stayAlive } from '@/platform/app/stay_alive';
import { permissions } from '@/platform/device/permissions';

import { followAppState } from './app_state';

const sleep = (time: number) => new Promise(resolve => setTimeout(resolve, time));

const onAndroid = Platform.OS === 'android' ? test : test.skip;

function watchService() {
  const { default: background } = jest.requireMock<{ default: typeof Background }>(
    'react-native-background-actions',
  );
  return jest.spyOn(background, 'start').mockClear();
}

onAndroid(
  'starts the foreground service of a call that began in the background when the app is active again',
  async () => {
    const show = followAppState();
    jest.spyOn(permissions, 'isGranted').mockResolvedValue(true);
    const start = watchService();

    show('background');
    const endFirst = stayAlive('', '');
    const endSecond = stayAlive('', '');
    await sleep(20);
    expect(start).not.toHaveBeenCalled();
    // This call ends before the app returns to the foreground.
    endFirst();
    await sleep(20);
    show('active');
    await sleep(20);
    expect(start).toHaveBeenCalledTimes(1);
    endSecond();
  },
);

onAndroid(
  'postpones the foreground service if the app goes to the background during the permission check',
  async () => {
    const show = followAppState();
    show('active');
    const isGranted = jest.spyOn(permissions, 'isGranted').mockImplementation(async () => {
      show('background');
      return true;
    });
    const start = watchService();

    const end = stayAlive('', '');
    await sleep(20);
    expect(isGranted).toHaveBeenCalled();
    expect(start).not.toHaveBeenCalled();

    isGranted.mockResolvedValue(true);
    show('active');
    await sleep(20);
    expect(start).toHaveBeenCalledTimes(1);
    end();
  },
);
