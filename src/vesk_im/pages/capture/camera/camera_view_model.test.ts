/*
 * Runs the view model against a mock camera with fixed delays, on fake timers, and checks its
 * result, its messages and which cameras remain open. Signals are sent directly to the model,
 * without a shutter, so the tests choose the timing themselves. Before each test the back camera
 * is opened and becomes ready.
 */
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { FileManagerUtil } from '../../../utils/files/file_manager_util';

import { CameraViewModel } from './camera_view_model';
import { RecordTypeState } from './shutter';

/** Takes 300 ms to open, and another 200 ms until it records. */
class MockCamera {
  /**
   * Every camera the model creates, in order of creation; the newest is the last.
   */
  static all: MockCamera[] = [];
  isUpright = true;
  isOpen = true;
  isRecording = false;
  constructor(readonly lens: string) {
    MockCamera.all.push(this);
  }
  initialize = () => new Promise(resolve => setTimeout(resolve, 300));
  takePicture = async () => {};
  startRecording = () => new Promise(resolve => setTimeout(() => resolve((this.isRecording = true)), 200));
  stopRecording = async () => (this.isRecording = false);
  dispose = () => (this.isOpen = false);
}

// Jest hoists this call above the class. The getter delays reading `MockCamera` until the model
// creates a camera, when the class exists.
jest.mock('@/platform/media/camera', () => ({
  get CameraController() {
    return MockCamera;
  },
}));

const toast = jest.spyOn(ToastUtil, 'show').mockImplementation();
// Keeps only the extension, as in `/shot.jpg`, because the real name contains the current time.
jest.spyOn(FileManagerUtil, 'getSavePath').mockImplementation(async (_, name) => `/shot${name.slice(-4)}`);
const pass = (time: number) => jest.advanceTimersByTimeAsync(time);
const openLenses = () => MockCamera.all.filter(it => it.isOpen).map(it => it.lens);
let model: CameraViewModel;

/**
 * Without a time this is a tap for a photo. The recorder needs 200 ms to start, so a press of 4100
 * ms gives a film of 3900 ms, which is truncated to 3 seconds. The last 500 ms let a late start
 * and the end of the recording finish.
 */
async function press(videoTime?: number) {
  void model.onSignal(RecordTypeState.START_PHOTO);
  if (videoTime) void model.onSignal(RecordTypeState.START_VIDEO);
  await pass(videoTime ?? 0);
  void model.onSignal(RecordTypeState.END);
  await pass(500);
}

beforeEach(async () => {
  // Must come before the model opens its camera, or the 300 ms delay would run on the real clock.
  jest.useFakeTimers();
  toast.mockClear();
  MockCamera.all = [];
  model = new CameraViewModel();
  void model.resume();
  await pass(300);
});
afterEach(() => jest.useRealTimers());

test.each([
  [undefined, true, { KEY_PHOTO_PATH: '/shot.jpg', KEY_HEIGHT: '720.0', KEY_WIDTH: '1280.0' }],
  [4100, false, { KEY_VIDEO_PATH: '/shot.mp4', KEY_HEIGHT: '1280.0', KEY_WIDTH: '720.0', KEY_DURATION: '3' }],
])(
  'a photo (undefined) or a video of %p ms, taken with the phone upright (%p), returns %j and closes the camera',
  async (time, isUpright, result) => {
    MockCamera.all[0]!.isUpright = isUpright;
    await press(time);
    expect([model.result, openLenses()]).toEqual([result, []]);
  },
);

// 2900 ms leaves a film of 2700 ms, below the minimum of 3000. At 50 ms the finger lifts before
// the recorder has started, so the model waits for the start and then stops at once. The second
// press of 3200 ms gives exactly 3000, which is enough.
test.each([2900, 50])(
  'refuses a video of %i ms as too short, and the next press records another',
  async time => {
    await press(time);
    expect([model.shot, MockCamera.all[0]!.isRecording, toast.mock.calls]).toEqual([
      null,
      false,
      [['录制时间过短']],
    ]);
    await press(3200);
    expect(model.shot?.duration).toBe(3);
  },
);

test('a press while the app switches to the other camera takes no picture, and does not return the previous video', async () => {
  await press(1000);
  // The new camera is ready only after 300 ms, but the press begins at once. It is refused at its
  // start, even though it lasts long enough for the camera to become ready.
  void model.changeCamera();
  await press(4000);
  expect(model.shot).toBeNull();
  expect(toast).toHaveBeenLastCalledWith('摄像头没有准备好');
});

test.each([
  ['a photo', 'takePicture', RecordTypeState.END],
  ['a video', 'startRecording', RecordTypeState.START_VIDEO],
] as const)(
  'shows an error when %s fails, but not when the camera has been closed meanwhile',
  async (_, work, signal) => {
    const begin = async () => {
      // Replaces the method on the newest camera, since `resume` creates another one for the
      // second half of the test.
      MockCamera.all.at(-1)![work] = () =>
        new Promise<void>((_, reject) => setTimeout(reject, 400, new Error('Camera unmounted')));
      void model.onSignal(RecordTypeState.START_PHOTO);
      void model.onSignal(signal);
      await pass(100);
    };
    await begin();
    // Closes the camera at 100 ms, before the work fails at 400. The failure then belongs to a
    // camera that is no longer the current one and stays silent.
    model.release();
    await pass(400);
    expect(toast).not.toHaveBeenCalled();
    // The same failure while the camera is visible is an error.
    void model.resume();
    await pass(300);
    await begin();
    await pass(400);
    expect(toast).toHaveBeenCalledWith(expect.stringContaining('异常Camera unmounted'));
  },
);

test('quick switching keeps one camera open, returning to the page opens the back camera, and closing the page closes it', () => {
  // Three taps go from back to front, to back and to front. No time passes: the model closes the
  // old camera and creates the next before its first wait.
  for (let taps = 0; taps < 3; taps++) void model.changeCamera();
  expect(openLenses()).toEqual(['front']);
  model.release();
  void model.resume();
  expect(openLenses()).toEqual(['back']);
  model.dispose();
  expect(openLenses()).toEqual([]);
});
