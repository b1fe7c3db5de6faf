import * as brightness from 'expo-brightness';

import { levels } from '@/platform/device/levels';

import { VolumeManager } from './media';

test.each([
  ['0.3', async () => 0.3, 0.3],
  ['a thousand, as some makers count', async () => 8.06, 0.5],
  ['nothing while it sets itself', () => Promise.reject(new Error('screen_auto_brightness_adj')), 0.5],
])('a phone that says %s has a brightness to begin with', async (_, answer, expected) => {
  jest.spyOn(brightness, 'getBrightnessAsync').mockImplementation(answer);
  expect(await levels.brightness.read()).toBe(expected);
});

test('the volume keys show the volume again once a film has given it back', async () => {
  await levels.volume.set(0.2);
  await levels.volume.giveBack(0.5);
  expect(VolumeManager.showsDisplay).toBe(true);
});
