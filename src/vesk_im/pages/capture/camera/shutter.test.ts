/*
 * Drives the shutter with touches on a fake clock and checks which signals it sends, and when. The
 * first table covers plain touches, the second a finger that slides away.
 */
import { RecordTypeState, Shutter } from './shutter';

const { START_PHOTO, START_VIDEO, END } = RecordTypeState;

// The clock starts at 0, so `Date.now()` is the time since the touch.
beforeEach(() => jest.useFakeTimers({ now: 0 }));
afterEach(() => jest.useRealTimers());

// Recording starts at 500 ms and lasts at most 15,000, so a touch of 20 seconds ends at 15,500;
// its later release sends nothing more.
test.each([
  [100, 'release', { [START_PHOTO]: 0, [END]: 100 }],
  [100, 'cancel', { [START_PHOTO]: 0 }],
  [3000, 'release', { [START_PHOTO]: 0, [START_VIDEO]: 500, [END]: 3000 }],
  [3000, 'cancel', { [START_PHOTO]: 0, [START_VIDEO]: 500, [END]: 3000 }],
  [20_000, 'release', { [START_PHOTO]: 0, [START_VIDEO]: 500, [END]: 15_500 }],
] as const)(
  'a touch that ends after %i ms with "%s" sends these signals at these times: %j',
  (time, end, expected) => {
    const signals: unknown[] = [];
    const shutter = new Shutter(signal => signals.push([signal, Date.now()]));
    shutter.press();
    jest.advanceTimersByTime(time);
    shutter[end]();
    // The count of 0 proves that the interval has been cleared.
    expect([signals, jest.getTimerCount()]).toEqual([Object.entries(expected), 0]);
  },
);

test.each([
  [
    'a finger that slides off the button before the recording begins does not end it: it lasts until the time limit',
    100,
    null,
    15_500,
  ],
  [
    'a tap ends a recording that goes on because the finger has slid off the button before it began',
    100,
    4000,
    5000,
  ],
  ['a finger that slides off the button during a recording ends it when it is lifted', 600, null, 1000],
])('%s', (_, slideTime, tapAfter, endTime) => {
  const signals: unknown[] = [];
  const shutter = new Shutter(signal => signals.push([signal, Date.now()]));
  shutter.press();
  jest.advanceTimersByTime(slideTime);
  // 60 pixels exceed the slop of 18. At 100 ms this frees the hand; at 600 the recording already
  // runs, and the move is ignored.
  shutter.move(60);
  jest.advanceTimersByTime(1000 - slideTime);
  shutter.release();
  if (tapAfter) {
    jest.advanceTimersByTime(tapAfter);
    shutter.press();
    shutter.release();
  }
  // Without a tap, runs on until the time limit ends the recording.
  jest.runAllTimers();
  expect(signals).toEqual(Object.entries({ [START_PHOTO]: 0, [START_VIDEO]: 500, [END]: endTime }));
});
