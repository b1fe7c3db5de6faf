import { keepAwake } from '../../device/keep_awake';
import { files } from '../../storage/files';
import { playSound } from './play_sound';
import { VoicePlayer } from './voice_player';

jest.mock('./play_sound', () => ({ playSound: jest.fn() }));
jest.mock('../../device/keep_awake', () => ({ keepAwake: jest.fn() }));

it('plays only the last message requested, and fires `completed` unless it was stopped', async () => {
  const silence = jest.fn();
  const play = jest.mocked(playSound).mockReturnValue(silence);
  jest
    .spyOn(files, 'addressOf')
    .mockImplementation(async it => (it === '/gone' ? Promise.reject(new Error()) : it));
  const letSleep = jest.fn();
  const stayAwake = jest.mocked(keepAwake).mockReturnValue(letSleep);
  const player = new VoicePlayer();
  const completed = jest.fn();
  player.completed.listen(completed);

  expect(await Promise.all([player.play('/a'), player.play('/b')])).toEqual([false, true]);
  await player.play('/c');
  expect(play.mock.calls.map(it => it[0])).toEqual(['/b', '/c']);
  expect([silence.mock.calls.length, completed.mock.calls.length]).toEqual([1, 0]);

  play.mock.lastCall![1]();
  expect(await player.play('/gone')).toBe(false);
  expect(completed).toHaveBeenCalledTimes(2);
  // Each playback keeps the screen on until its end.
  expect([stayAwake.mock.calls.length, letSleep.mock.calls.length]).toEqual([2, 2]);
});
