/*
 * Tests `VoiceRecording` with fake timers and a fake microphone, so that a minute of holding the
 * button passes at once. Each test presses, lets time pass and then releases or disposes. It
 * judges the outcome by the public state, the calls of `onSend`, the deleted files and whether the
 * microphone is still on. `beforeEach` builds a new recording and resets the shared variables,
 * which the microphone mock reads and writes.
 */
import { permissions } from '@/platform/device/permissions';
import { openMicrophone } from '@/platform/media/sound/microphone';
import { files } from '@/platform/storage/files';
import { ToastUtil } from '@/vesk_base/utils/toast_util';

import { ChatRecordState } from '../../config/vesk_im_config';
import { VoiceRecording } from './voice_recording';

jest.mock('@/platform/media/sound/microphone', () => ({ openMicrophone: jest.fn() }));

/**
 * Samples per second. The fake microphone delivers 10 samples every 100 ms, so the length of the
 * audio matches the fake time.
 */
const RATE = 100;
const toast = jest.spyOn(ToastUtil, 'show').mockImplementation();
const isGranted = jest.spyOn(permissions, 'isGranted');
const deleteFile = jest.spyOn(files, 'delete').mockResolvedValue();
jest.spyOn(files, 'write').mockResolvedValue();
const onSend = jest.fn();
const pass = (time: number) => jest.advanceTimersByTimeAsync(time);

let recording: VoiceRecording;
let isMicrophoneOn: boolean;
let openingTime: number;

beforeEach(() => {
  // Clears only the recorded calls. The implementations set above, such as the silent toast, stay
  // in place.
  jest.clearAllMocks();
  jest.useFakeTimers();
  [isMicrophoneOn, openingTime] = [false, 0];
  isGranted.mockResolvedValue(true);
  jest.mocked(openMicrophone).mockImplementation(async onSamples => {
    if (openingTime) await new Promise(resolve => setTimeout(resolve, openingTime));
    isMicrophoneOn = true;
    const timer = setInterval(() => onSamples(new Float32Array(RATE / 10)), 100);
    const close = () => {
      isMicrophoneOn = false;
      clearInterval(timer);
    };
    return { sampleRate: RATE, close };
  });
  recording = new VoiceRecording({ onPress() {}, onSend });
});
afterEach(() => jest.useRealTimers());

async function talk(time: number, ...slides: number[]) {
  // Not awaited, because `press` may itself wait for a timer that runs only when `pass` advances
  // the clock.
  void recording.press(500);
  await pass(time);
  for (const it of slides) recording.move(500 + it);
  recording.release();
  // Lets the promises that `release` has started settle before the test checks anything.
  await pass(0);
}

test.each([
  [3700, [], 3],
  [2000, [-100], 2],
  [2000, [-101, 0], 2],
  [2000, [-101], null],
  [2000, [101], null],
  [70_000, [-101], 60],
])(
  'holding the button for %i ms, with the finger moving to %j pixels from its start, sends a recording of %p seconds',
  async (time, slides, seconds) => {
    // The extra 50 ms put the release between two deliveries of samples: 3700 becomes 3750, after
    // the 37th chunk, and 3.7 seconds are rounded down to 3.
    await talk(time + 50, ...slides);
    // The last samples may arrive just after the maximum of 60 seconds, so 59 is fine too.
    expect(onSend.mock.calls.map(([, it]) => (it === 59 ? 60 : it))).toEqual(seconds ? [seconds] : []);
    expect(deleteFile).toHaveBeenCalledTimes(seconds ? 0 : 1);
    expect([recording.recordState, isMicrophoneOn]).toEqual([ChatRecordState.normal, false]);
  },
);

test.each([
  ['shorter than a second', 0],
  ['that ends before the microphone is open', 1000],
])('discards a recording %s and shows a warning', async (_, opening) => {
  // With 1000, the finger leaves after 800 ms and the microphone opens 200 ms later, so it has to
  // be closed again.
  openingTime = opening;
  await talk(800);
  await pass(500);
  expect([recording.recordState, isMicrophoneOn]).toEqual([ChatRecordState.shortDuration, false]);
  await pass(2000);
  expect(recording.recordState).toBe(ChatRecordState.normal);
  expect(onSend).not.toHaveBeenCalled();
});

test('does not record during the press that requests the permission, but during the next one', async () => {
  isGranted.mockResolvedValue(false);
  jest.spyOn(permissions, 'isBlocked').mockResolvedValue(false);
  jest.spyOn(permissions, 'request').mockResolvedValue(true);
  await talk(2000);
  expect(openMicrophone).not.toHaveBeenCalled();
  // `isGranted` still answers false here, so this press succeeds only because the recording
  // remembers the granted permission.
  await talk(2000);
  expect(onSend).toHaveBeenCalledTimes(1);
});

test.each(['release', 'dispose'] as const)(
  'does not record if the permission is granted only after `%s`',
  async end => {
    // The third argument of `setTimeout` is passed to `resolve`, so the answer is true, but it
    // comes after the finger has gone.
    isGranted.mockReturnValue(new Promise(resolve => setTimeout(resolve, 1000, true)));
    void recording.press(500);
    recording[end]();
    await pass(2000);
    expect(openMicrophone).not.toHaveBeenCalled();
  },
);

test('discards the recording when the page closes', async () => {
  void recording.press(500);
  await pass(2000);
  recording.dispose();
  await pass(0);
  // A timer count of 0 shows that neither the seconds counter nor the microphone's interval
  // outlives the page.
  expect([isMicrophoneOn, onSend.mock.calls, jest.getTimerCount()]).toEqual([false, [], 0]);
});

test('allows another try after the microphone has failed, but not immediately', async () => {
  jest.mocked(openMicrophone).mockRejectedValue(new Error('busy'));
  await talk(100);
  // Starts 100 ms after the failed try, within the pause of 0.5 seconds, so it gets the second
  // toast without opening the microphone.
  await talk(100);
  expect(recording.recordState).toBe(ChatRecordState.normal);
  expect(toast.mock.calls).toEqual([['无法使用麦克风'], ['请勿频繁点击~']]);
});
