/*
 * Tests the timing and the bookkeeping of the controller without React. `show` registers a fake
 * view whose position a test can change between measurements, and the fake clock moves in steps of
 * the 200 ms interval.
 */
import { ExposureDetectorController } from './exposure_detector_controller';
import { type Rect, VisibilityInfo } from './visibility_info';

const SCREEN: Rect = { left: 0, top: 0, right: 100, bottom: 100 };

/**
 * A view 20 high by default: `at(90)` spans 90 to 110, so half of it lies on the screen.
 */
const at = (top: number, height = 20): Rect => ({ left: 0, top, right: 100, bottom: top + height });

let controller: ExposureDetectorController;
let reported: string[];

beforeEach(() => {
  jest.useFakeTimers();
  // A new controller for each test, so that reported keys and running timers do not carry over.
  controller = new ExposureDetectorController();
  reported = [];
});
afterEach(() => jest.useRealTimers());

function show(key: string, bounds = at(0)) {
  const place = { bounds, clip: SCREEN as Rect | null };
  const stop = controller.watch({
    key,
    // Reads `place` at each call, so later changes to it show in the next measurement.
    measure: () => new VisibilityInfo(key, place.bounds, place.clip),
    onExposure: () => reported.push(key),
  });
  // Returns `place` itself with `stop` added, not a copy: assigning `bounds` or `clip` on the
  // result moves or hides the view.
  return Object.assign(place, { stop });
}

describe('reports a view only if at least half of it is visible', () => {
  test.each([
    ['fully visible', at(0), 1],
    ['exactly half visible at the lower edge', at(90), 0.5],
    ['49 % visible', at(90.2), 0.49],
    ['outside the screen', at(100), 0],
    ['without a size', at(10, 0), 0],
  ])('%s', (_, bounds, fraction) => {
    expect(new VisibilityInfo('', bounds, SCREEN).visibleFraction).toBeCloseTo(fraction);
    show('view', bounds);
    jest.advanceTimersByTime(2000);
    expect(reported).toEqual(fraction >= 0.5 ? ['view'] : []);
  });
});

test.each([
  [500, 800],
  [50, 400],
  // At the measurement after 400 ms the view has been visible for exactly `exposureTime`, which is too short.
  [200, 600],
])('with an exposure time of %i ms a view is reported after %i ms', (exposureTime, expected) => {
  // Timing starts at the first measurement, after 200 ms. For 500 ms, the measurement at 600 finds
  // 400 ms elapsed and the one at 800 finds 600, which is enough.
  controller.exposureTime = exposureTime;
  show('view');
  jest.advanceTimersByTime(expected - 1);
  expect(reported).toEqual([]);
  jest.advanceTimersByTime(1);
  expect(reported).toEqual(['view']);
});

test('a view that disappears before `exposureTime` is over is timed from the start again, other views are not', () => {
  const fleeting = show('fleeting');
  show('steady', at(50));
  jest.advanceTimersByTime(600);
  fleeting.bounds = at(200);
  jest.advanceTimersByTime(200);
  // The measurement at 800 ms found the view off the screen and dropped its start time. It is seen
  // again at 1000 ms, has only 400 ms at 1400, and is reported at 1600 with 600.
  fleeting.bounds = at(0);
  controller.measureAgain();
  expect(reported).toEqual(['steady']);
  jest.advanceTimersByTime(600);
  expect(reported).toEqual(['steady']);
  jest.advanceTimersByTime(200);
  expect(reported).toEqual(['steady', 'fleeting']);
});

test('a view on a hidden page and an unmounted view are not reported', () => {
  show('hidden').clip = null;
  show('closed').stop();
  jest.advanceTimersByTime(2000);
  expect(reported).toEqual([]);
});

test('a view is reported again only after 99 others, and no timer runs in between', () => {
  show('first');
  jest.advanceTimersByTime(1000);
  expect(jest.getTimerCount()).toBe(0);
  // Together with `first` these fill the list to its 99 keys, so `first` is still ignored. The
  // next key pushes it out, and `markExposed` itself restarts the timer.
  for (let i = 0; i < 98; i++) controller.markExposed(`other ${i}`);
  jest.advanceTimersByTime(1000);
  expect(reported).toEqual(['first']);
  controller.markExposed('the 99th');
  jest.advanceTimersByTime(1000);
  expect(reported).toEqual(['first', 'first']);
});

test('the timer stops when no view moves, and runs as long as a view moves', () => {
  const below = show('below', at(500));
  jest.advanceTimersByTime(1000);
  expect(jest.getTimerCount()).toBe(0);

  // One call at the start of a scroll is enough.
  controller.measureAgain();
  // Each new position differs from the last measured one, which keeps the timer going even while
  // the view is still below the screen. From 0 on it stands still, and the running exposure time
  // keeps the timer alive until the report.
  for (const top of [400, 300, 200, 0]) {
    below.bounds = at(top);
    jest.advanceTimersByTime(200);
  }
  jest.advanceTimersByTime(1000);
  expect([reported, jest.getTimerCount()]).toEqual([['below'], 0]);
});
