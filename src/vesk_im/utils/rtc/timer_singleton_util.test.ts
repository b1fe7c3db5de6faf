/*
 * Tests the formatting, countdown and catching up of the timer with a fake clock. `newTimer` makes
 * a separate instance for each test and collects the values that it reports.
 */
import { TimerSingletonUtil } from './timer_singleton_util';

function newTimer(totalTime = 0) {
  const timer = new TimerSingletonUtil();
  const values: number[] = [];
  timer.setInterval(1000);
  timer.setTotalTime(totalTime);
  timer.setOnTimerCallback(value => values.push(value));
  return { timer, values };
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test.each([
  [0, '00:00'],
  [3599, '59:59'],
  [3661, '01:01:01'],
])('formats %i seconds as %s', (seconds, text) => expect(newTimer().timer.seconds2HMS(seconds)).toBe(text));

test('counts down to exactly 0, and ignores another start meanwhile', () => {
  const { timer, values } = newTimer(2500);
  timer.startCountDown();
  timer.startTimer();
  // The values come at 0 and 1000 ms. None is expected at 2000 ms, when 500 ms remain; the next is
  // the 0 at 2500 ms.
  jest.advanceTimersByTime(2499);
  expect(values).toEqual([2500, 1500]);
  jest.advanceTimersByTime(1);
  expect([values, timer.isRunning]).toEqual([[2500, 1500, 0], false]);
});

test('reports each value that was missed in the background once', () => {
  const { timer, values } = newTimer();
  timer.startTimer();
  // Moves the clock without firing timers, as in a suspended app. The tick 1000 ms later finds 4
  // seconds gone and has to report 1 to 4.
  jest.setSystemTime(Date.now() + 3000);
  jest.advanceTimersByTime(1000);
  timer.cancel();
  jest.advanceTimersByTime(5000);
  expect(values).toEqual([0, 1, 2, 3, 4]);
});
