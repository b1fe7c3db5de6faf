import { openMicrophone } from '@/platform/media/sound/microphone';
import { files } from '@/platform/storage/files';
import { ToastUtil } from '@/vesk_base/utils/toast_util';

import { HeldMove } from './held_move';
import { PushToTalk } from './push_to_talk';

jest.mock('@/platform/media/sound/microphone', () => ({ openMicrophone: jest.fn() }));

const pass = (time: number) => jest.advanceTimersByTimeAsync(time);

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

describe('talking', () => {
  const toast = jest.spyOn(ToastUtil, 'show').mockImplementation();
  const kept = new Set<string>();
  jest.spyOn(files, 'write').mockImplementation(async path => void kept.add(path));
  jest.spyOn(files, 'delete').mockImplementation(async path => void kept.delete(path));
  const mayRecord = jest.fn();
  const sent: number[] = [];
  let openMicrophones = 0;
  let talk: PushToTalk;

  beforeEach(() => {
    toast.mockClear();
    sent.length = 0;
    mayRecord.mockResolvedValue(true);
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

  /** However it went, no microphone, timer or file is left. */
  afterEach(() => expect([openMicrophones, jest.getTimerCount(), kept.size]).toEqual([0, 0, 0]));

  test.each<[string, number, (it: PushToTalk) => unknown, number[], string[]]>([
    ['let go', 2500, it => it.release(), [2.5], []],
    ['let go too early', 500, it => it.release(), [], ['时长小于1秒']],
    ['let go 50 above', 2000, it => [it.move(650), it.release()], [2], []],
    ['let go 51 above', 2000, it => [it.move(649), it.release()], [], []],
    ['slid up and back', 2000, it => [it.move(500), it.move(690), it.release()], [2], []],
    ['taken away', 2000, it => it.cancel(), [], []],
    ['on a page that closes', 2000, it => it.dispose(), [], []],
  ])('a hold that is %s', async (_, time, end, seconds, toasts) => {
    await talk.press(700);
    await pass(time);
    expect([talk.talkLabel, openMicrophones]).toEqual(['松开发送', 1]);
    end(talk);
    await pass(0);
    expect(sent).toEqual(seconds);
    expect(toast.mock.calls.flat()).toEqual(toasts);
  });

  test.each([
    ['rests', 18, true],
    ['slides off', 19, false],
  ])('a finger that %s within the first half second', async (_, distance, records) => {
    talk.touch(700);
    await pass(400);
    talk.move(700 - distance, distance);
    await pass(1600);
    expect(talk.isRecording).toBe(records);
    talk.release();
    await pass(0);
    expect(sent).toHaveLength(Number(records));
  });

  test('the 30th count sends under the finger, whose further moves do not spoil the next message', async () => {
    await talk.press(700);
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

  test('nothing records after a refusal, for a finger that has left meanwhile, or without a microphone', async () => {
    mayRecord.mockResolvedValueOnce(false);
    await talk.press(700);
    const late = talk.press(700);
    talk.release();
    await late;
    expect([talk.isRecording, openMicrophones]).toEqual([false, 0]);

    jest.mocked(openMicrophone).mockRejectedValueOnce(new Error('busy'));
    await talk.press(700);
    expect(talk).toMatchObject({ isRecording: false, talkLabel: '按住说话' });
    expect(toast).toHaveBeenCalledTimes(1);
  });
});

// A start takes 100 ms. "!" is a press whose start fails, "." lets the time of a start pass.
test.each([
  ['a long hold', 'v..', 'start started'],
  ['its end', 'v..^^', 'start started stop'],
  ['a quick tap', 'v^.', 'start started stop'],
  ['a second press on a pending start', 'v^v.', 'start started'],
  ['a hold after a start that failed', '!^.v.', 'start start started'],
])('an arrow: %s', async (_, steps, expected) => {
  const calls: string[] = [];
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
      void move.press();
    }
  }
  expect(calls.join(' ')).toBe(expected);
});
