import * as brightness from 'expo-brightness';

import { levels } from '@/platform/device/levels';

import { VolumeManager } from './media';

test.each([
  ['reports 0.3', async () => 0.3, 0.3],
  ['reports a value above 1, as some manufacturers do', async () => 8.06, 0.5],
  [
    'fails to report the brightness while it adjusts it automatically',
    () => Promise.reject(new Error('screen_auto_brightness_adj')),
    0.5,
  ],
])('reads a brightness between 0 and 1 from a phone that %s', async (_, answer, expected) => {
  jest.spyOn(brightness, 'getBrightnessAsync').mockImplementation(answer);
  expect(await levels.brightness.read()).toBe(expected);
});

test("shows the system's volume indicator again after a video has restored the volume", async () => {
  await levels.volume.set(0.2);
  await levels.volume.giveBack(0.5);
  expect(VolumeManager.showsDisplay).toBe(true);
});
