/*
 * Checks `formatDuration` at zero, with leftover milliseconds, past one hour, past 99 hours and
 * for infinity.
 */
import { formatDuration } from './video_utils';

test.each([
  [0, '00:00'],
  [65_999, '01:05'],
  [3_725_000, '01:02:05'],
  [360_000_000, '100:00:00'],
  [Infinity, '00:00'],
])('formats %d ms as %s', (milliseconds, text) => {
  expect(formatDuration(milliseconds)).toBe(text);
});
