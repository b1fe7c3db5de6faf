import { Platform } from 'react-native';
import { Video } from 'react-native-compressor';

import { finishBehind } from '@/platform/app/finish_behind';

const onIphones = Platform.OS === 'ios' ? test : test.skip;

onIphones('an iPhone is told when the last of several uploads has ended, and what follows it', async () => {
  jest.useFakeTimers();
  const [begin, end] = [
    jest.spyOn(Video, 'activateBackgroundTask'),
    jest.spyOn(Video, 'deactivateBackgroundTask'),
  ];
  const uploads = [1000, 20_000].map(time => new Promise<void>(resolve => setTimeout(resolve, time)));
  void Promise.all(uploads.map(finishBehind));
  expect(begin).toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(22_000);
  expect(end).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(2000);
  expect(end).toHaveBeenCalledTimes(1);
});
