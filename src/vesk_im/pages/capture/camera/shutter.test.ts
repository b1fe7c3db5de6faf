import { RecordTypeState, Shutter } from './shutter';

const { START_PHOTO, START_VIDEO, END } = RecordTypeState;

beforeEach(() => jest.useFakeTimers({ now: 0 }));
afterEach(() => jest.useRealTimers());

test.each([
  [100, 'release', { [START_PHOTO]: 0, [END]: 100 }],
  [100, 'cancel', { [START_PHOTO]: 0 }],
  [3000, 'release', { [START_PHOTO]: 0, [START_VIDEO]: 500, [END]: 3000 }],
  [3000, 'cancel', { [START_PHOTO]: 0, [START_VIDEO]: 500, [END]: 3000 }],
  [20_000, 'release', { [START_PHOTO]: 0, [START_VIDEO]: 500, [END]: 15_500 }],
] as const)('a touch of %i ms and its %s signal %j', (time, end, expected) => {
  const signals: unknown[] = [];
  const shutter = new Shutter(signal => signals.push([signal, Date.now()]));
  shutter.press();
  jest.advanceTimersByTime(time);
  shutter[end]();
  expect([signals, jest.getTimerCount()]).toEqual([Object.entries(expected), 0]);
});

test.each([
  ['slides off at once', 100, null, 15_500],
  ['slides off at once, and taps later', 100, 4000, 5000],
  ['slides off while it films', 600, null, 1000],
])('a finger that %s', (_, slideTime, tapAfter, endTime) => {
  const signals: unknown[] = [];
  const shutter = new Shutter(signal => signals.push([signal, Date.now()]));
  shutter.press();
  jest.advanceTimersByTime(slideTime);
  shutter.move(60);
  jest.advanceTimersByTime(1000 - slideTime);
  shutter.release();
  if (tapAfter) {
    jest.advanceTimersByTime(tapAfter);
    shutter.press();
    shutter.release();
  }
  jest.runAllTimers();
  expect(signals).toEqual(Object.entries({ [START_PHOTO]: 0, [START_VIDEO]: 500, [END]: endTime }));
});
