/*
 * Plays series of touches on a rendered view and compares the log of callbacks with the expected
 * order. A fresh recognizer and an empty log precede each case, and fake time decides which taps
 * belong together.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { Text, View } from 'react-native';

import { NTapGestureRecognizer } from './n_tap_gesture_recognizer';

let log: string[];

beforeEach(() => {
  // Fakes `Date.now` as well as `setTimeout`: the recognizer measures the gap between presses with
  // one and ends a series with the other.
  jest.useFakeTimers();
  log = [];
  const recognizer = new NTapGestureRecognizer({
    maxN: 5,
    onNTap: () => log.push('tap'),
    onNTapDown: (_, count) => log.push(`down ${count}`),
    onNTapCancel: count => log.push(`cancel ${count}`),
  });
  render(
    <View {...recognizer.handlers}>
      <Text>版本</Text>
    </View>,
  );
});
afterEach(() => jest.useRealTimers());

/** Presses and releases, then waits. */
function tap({ x = 10, to = x, wait = 100 }: { x?: number; to?: number; wait?: number }) {
  const target = screen.getByText('版本');
  const finger = (pageX: number) => [{ identifier: 1, target, pageX, pageY: 10 }];
  fireEvent.touchStart(target, { touches: finger(x), changedTouches: finger(x) });
  if (to !== x) fireEvent.touchMove(target, { touches: finger(to), changedTouches: finger(to) });
  // An empty `touches` list means that no finger is left on the view, which triggers the release.
  fireEvent.touchEnd(target, { touches: [], changedTouches: finger(to) });
  jest.advanceTimersByTime(wait);
}

/**
 * Both ends are included: `downs(2, 5)` runs from 'down 2' to 'down 5'.
 */
const downs = (from: number, to: number) =>
  Array.from({ length: to - from + 1 }, (_, index) => `down ${from + index}`);

// A press 10 ms after the last one is under the minimum of 40, so it cancels at 2 and resets the
// count to 0; its release still starts a series, whose next press is 'down 1'. The tap 140 away is
// counted without a callback, hence 'down 3' right after it.
test.each([
  { series: 'five quick taps', taps: [{}, {}, {}, {}, {}], expected: [...downs(2, 5), 'tap'] },
  { series: 'a single tap', taps: [{ wait: 400 }], expected: [] },
  {
    series: 'a pause after the third tap',
    taps: [{}, {}, { wait: 301 }, {}, {}, {}, {}, {}],
    expected: ['down 2', 'down 3', 'cancel 3', ...downs(2, 5), 'tap'],
  },
  {
    series: 'a drag in the third tap',
    taps: [{}, {}, { to: 40 }, {}],
    expected: ['down 2', 'down 3', 'cancel 3'],
  },
  {
    series: 'a second tap that comes too soon',
    taps: [{ wait: 10 }, {}, {}, {}, {}, {}, {}],
    expected: ['cancel 2', ...downs(1, 5), 'tap'],
  },
  { series: 'a tap far away', taps: [{}, { x: 150 }, {}], expected: ['down 3'] },
])('callbacks for $series: $expected', ({ taps, expected }) => {
  taps.forEach(tap);
  expect(log).toEqual(expected);
});
