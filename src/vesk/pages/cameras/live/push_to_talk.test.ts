/*
 * Tests `PushToTalk` and `HeldMove` on fake time, so that long presses, recordings and slow starts
 * take no real waiting. A fake microphone feeds the real recorder, and file writes and deletes are
 * only noted by path. The voice tests drive the touch methods, then compare what was sent and
 * which toasts appeared. The arrow tests run a string of steps and compare the order of calls.
 */
import { openMicrophone } from '@/platform/media/sound/microphone';
import { files } from '@/platform/storage/files';
import { ToastUtil } from '@/vesk_base/utils/toast_util';

import { HeldMove } from './held_move';
import { PushToTalk } from './push_to_talk';

jest.mock('@/platform/media/sound/microphone', () => ({ openMicrophone: jest.fn() }));

/**
 * The async variant also lets promise callbacks run between timers. `pass(0)` therefore lets
 * pending work finish without moving the clock.
 */
const pass = (time: number) => jest.advanceTimersByTimeAsync(time);

// Applies to the arrow tests at the end as well, which are outside the `describe` block and get
// none of its setup.
beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

describe('recording a voice message', () => {
  const toast = jest.spyOn(ToastUtil, 'show').mockImplementation();
  // Paths that were written and not yet deleted; a recording that is left behind keeps the size
  // above zero.
  const kept = new Set<string>();
  jest.spyOn(files, 'write').mockImplementation(async path => void kept.add(path));
  jest.spyOn(files, 'delete').mockImplementation(async path => void kept.delete(path));
  const mayRecord = jest.fn();
  const sent: number[] = [];
  // Goes up on opening and down on each close, so closing twice fails the check after the test
  // just as a missing close does.
  let openMicrophones = 0;
  let talk: PushToTalk;

  beforeEach(() => {
    toast.mockClear();
    sent.length = 0;
    mayRecord.mockResolvedValue(true);
    // Delivers 1600 samples every 100 ms, which is 0.1 seconds of sound at 16,000 Hz. The recorded
    // length thus follows the fake clock: 2500 ms give 25 blocks, or 2.5 seconds.
    jest.mocked(openMicrophone).mockImplementation(async hear => {
      openMicrophones++;
      const timer = setInterval(() => hear(new Float32Array(1600)), 100);
      const close = () => {
        clearInterval(timer);
        openMicrophones--;
      };
      return { sampleRate: 16_000, close };
    });
    talk = new PushToTalk({ mayRecord, onStarted() {}, send: async (_, seconds) => void sent.push(seconds) });
  });

  /** Checks that no test leaves a microphone, timer or file open. */
  afterEach(() => expect([openMicrophones, jest.getTimerCount(), kept.size]).toEqual([0, 0, 0]));

  // Each press starts at y = 700, and smaller values are higher up. Moving to 650 is exactly 50
  // px, which is still sent; 649 makes 51 and cancels.
  test.each<[string, number, (it: PushToTalk) => unknown, number[], string[]]>([
    ['released after 2.5 seconds is sent', 2500, it => it.release(), [2.5], []],
    ['released within a second is too short to send', 500, it => it.release(), [], ['时长小于1秒']],
    ['released 50 px above its start is sent', 2000, it => [it.move(650), it.release()], [2], []],
    ['released 51 px above its start is cancelled', 2000, it => [it.move(649), it.release()], [], []],
    ['moved up and back again is sent', 2000, it => [it.move(500), it.move(690), it.release()], [2], []],
    ['that the system cancels is not sent', 2000, it => it.cancel(), [], []],
    ['that is interrupted by the closing page is not sent', 2000, it => it.dispose(), [], []],
  ])('a press %s', async (_, time, end, seconds, toasts) => {
    await talk.press(700);
    await pass(time);
    expect([talk.talkLabel, openMicrophones]).toEqual(['松开发送', 1]);
    end(talk);
    // The recorder hands over its file asynchronously after the stop, so the results can be
    // checked only after this.
    await pass(0);
    expect(sent).toEqual(seconds);
    expect(toast.mock.calls.flat()).toEqual(toasts);
  });

  test.each([
    ['stays in place during the long press records', 18, true],
    ['moves too far during the long press does not record', 19, false],
  ])('a finger that %s', async (_, distance, records) => {
    talk.touch(700);
    // Still inside the 500 ms of the long press, so a move of 19 px can stop its timer. The next
    // 1600 ms leave 1.5 seconds of recording, enough to be sent.
    await pass(400);
    talk.move(700 - distance, distance);
    await pass(1600);
    expect(talk.isRecording).toBe(records);
    talk.release();
    await pass(0);
    expect(sent).toHaveLength(Number(records));
  });

  test('sends automatically when the counter shows 30; moving the finger after that does not cancel the next message', async () => {
    await talk.press(700);
    // The counter starts at 1 and has ticked 28 times, giving 29. The tick at 29,000 ms makes it
    // 30 and releases, so the message lasts about 29 seconds, not 30.
    await pass(28_999);
    expect(talk.talkSeconds).toBe(29);
    await pass(5000);
    talk.move(100);
    talk.release();
    expect(talk).toMatchObject({ talkLabel: '按住说话', talkSeconds: 1 });

    await talk.press(700);
    await pass(1000);
    talk.release();
    await pass(0);
    expect(sent.map(Math.round)).toEqual([29, 1]);
  });

  test('does not record without the permission, after the finger has left, or without a microphone', async () => {
    mayRecord.mockResolvedValueOnce(false);
    await talk.press(700);
    // Not awaited, so that the release comes while the permission request is pending. The press
    // then finds that its touch has ended.
    const late = talk.press(700);
    talk.release();
    await late;
    expect([talk.isRecording, openMicrophones]).toEqual([false, 0]);

    jest.mocked(openMicrophone).mockRejectedValueOnce(new Error('busy'));
    await talk.press(700);
    expect(talk).toMatchObject({ isRecording: false, talkLabel: '按住说话' });
    // Only the missing microphone shows a toast here; telling the user about a refused permission
    // is left to the owner.
    expect(toast).toHaveBeenCalledTimes(1);
  });
});

// "v" presses, "^" releases, "." waits the 100 ms that a start takes, and "!" is a press whose start fails.
test.each([
  ['starts once when held', 'v..', 'start started'],
  ['stops once after repeated releases', 'v..^^', 'start started stop'],
  ['stops a quick tap only after its start has succeeded', 'v^.', 'start started stop'],
  ['does not start again while a start is pending', 'v^v.', 'start started'],
  ['starts again after a failed start', '!^.v.', 'start start started'],
])('an arrow that turns the camera %s', async (_, steps, expected) => {
  const calls: string[] = [];
  // Read when the 100 ms are over, not when the start is called, so the latest press decides
  // whether a pending start fails.
  let fails = false;
  const start = async () => {
    calls.push('start');
    await new Promise(resolve => setTimeout(resolve, 100));
    if (fails) throw new Error('no answer');
    calls.push('started');
  };
  const move = new HeldMove(start, async () => calls.push('stop'));
  for (const step of steps) {
    if (step === '.') await pass(100);
    else if (step === '^') move.release();
    else {
      fails = step === '!';
      // Not awaited, since the following steps must run while the start is pending. In "v^v." the
      // second press only marks the button as held again, so one start follows and no stop.
      void move.press();
    }
  }
  expect(calls.join(' ')).toBe(expected);
});
