import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { FileManagerUtil } from '../../../utils/files/file_manager_util';

import { CameraViewModel } from './camera_view_model';
import { RecordTypeState } from './shutter';

/** Opening takes 300 ms, and the recorder 200 more. */
class MockCamera {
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

jest.mock('@/platform/media/camera', () => ({
  get CameraController() {
    return MockCamera;
  },
}));

const toast = jest.spyOn(ToastUtil, 'show').mockImplementation();
jest.spyOn(FileManagerUtil, 'getSavePath').mockImplementation(async (_, name) => `/shot${name.slice(-4)}`);
const pass = (time: number) => jest.advanceTimersByTimeAsync(time);
const openLenses = () => MockCamera.all.filter(it => it.isOpen).map(it => it.lens);
let model: CameraViewModel;

async function press(filmTime?: number) {
  void model.onSignal(RecordTypeState.START_PHOTO);
  if (filmTime) void model.onSignal(RecordTypeState.START_VIDEO);
  await pass(filmTime ?? 0);
  void model.onSignal(RecordTypeState.END);
  await pass(500);
}

beforeEach(async () => {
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
])('a press of %p ms, upright %p, gives %j and closes the camera', async (time, isUpright, result) => {
  MockCamera.all[0]!.isUpright = isUpright;
  await press(time);
  expect([model.result, openLenses()]).toEqual([result, []]);
});

test.each([2900, 50])('a film of %i ms is too short, and the next press films anew', async time => {
  await press(time);
  expect([model.shot, MockCamera.all[0]!.isRecording, toast.mock.calls]).toEqual([
    null,
    false,
    [['录制时间过短']],
  ]);
  await press(3200);
  expect(model.shot?.duration).toBe(3);
});

test('a press while the lens changes does not offer the film before it', async () => {
  await press(1000);
  void model.changeCamera();
  await press(4000);
  expect(model.shot).toBeNull();
  expect(toast).toHaveBeenLastCalledWith('摄像头没有准备好');
});

test.each([
  ['a photo', 'takePicture', RecordTypeState.END],
  ['a film', 'startRecording', RecordTypeState.START_VIDEO],
] as const)('%s that a call breaks off fails without a word', async (_, work, signal) => {
  const begin = async () => {
    MockCamera.all.at(-1)![work] = () =>
      new Promise<void>((_, reject) => setTimeout(reject, 400, new Error('Camera unmounted')));
    void model.onSignal(RecordTypeState.START_PHOTO);
    void model.onSignal(signal);
    await pass(100);
  };
  await begin();
  model.release();
  await pass(400);
  expect(toast).not.toHaveBeenCalled();
  // Before her eyes it is a fault.
  void model.resume();
  await pass(300);
  await begin();
  await pass(400);
  expect(toast).toHaveBeenCalledWith(expect.stringContaining('异常Camera unmounted'));
});

test('one camera is open however quickly she switches, the back one after a break, and none at the end', () => {
  for (let taps = 0; taps < 3; taps++) void model.changeCamera();
  expect(openLenses()).toEqual(['front']);
  model.release();
  void model.resume();
  expect(openLenses()).toEqual(['back']);
  model.dispose();
  expect(openLenses()).toEqual([]);
});
