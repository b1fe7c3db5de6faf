import { hearing } from '@/platform/media/sound/hearing';

import { CameraSound } from './camera_sound';
import { EzvizPlugin } from './ezviz_plugin';

test('mutes the camera for the user, in the background, under another page and during a call', () => {
  const orders: boolean[] = [];
  jest.spyOn(EzvizPlugin, 'setSound').mockImplementation(isOn => void orders.push(isOn));
  const [page, album] = [{}, {}];
  let isWanted = true;
  hearing.showPage(page);
  const sound = new CameraSound(page, () => isWanted);
  sound.update();
  sound.onStream();
  expect(orders).toEqual([]);

  hearing.showPage(album);
  sound.onStream();
  hearing.showPage(page);
  hearing.play('call')();
  expect(orders.splice(0)).toEqual([false, false, true, false, true]);

  sound.setAway(true);
  sound.setAway(false);
  isWanted = false;
  sound.update();
  sound.onStream();
  expect(orders.splice(0)).toEqual([false, true, false, false]);
  isWanted = true;
  sound.update();
  expect(orders.splice(0)).toEqual([true]);
  sound.dispose();
  hearing.showPage(album);
  expect(orders).toEqual([]);
});
