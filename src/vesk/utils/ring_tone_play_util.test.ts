/*
 * Counts how often each ringtone is stopped, with `loopSound` mocked to hand out one stop function
 * per ring.
 */
import { loopSound } from '@/platform/media/sound/loop_sound';

import { registerAppAssets } from '../res/asset_files';
import { RingTonePlayUtil } from './ring_tone_play_util';

jest.mock('@/platform/media/sound/loop_sound');

test('plays one ringtone at a time, and stops it only once', () => {
  registerAppAssets();
  const stops = [jest.fn(), jest.fn()];
  for (const stop of stops) jest.mocked(loopSound).mockReturnValueOnce(stop);
  const ring = RingTonePlayUtil.ringtoneCallBack;
  ring({ isPlay: true, ringType: 'CALL' });
  ring({ isPlay: true, ringType: 'Accept' });
  // The second ring has stopped the first sound and is still playing itself.
  expect(stops.map(it => it.mock.calls.length)).toEqual([1, 0]);
  ring({ isPlay: false });
  // The first stop left an empty function behind, so this one changes nothing.
  ring({ isPlay: false });
  expect(stops.map(it => it.mock.calls.length)).toEqual([1, 1]);
});
