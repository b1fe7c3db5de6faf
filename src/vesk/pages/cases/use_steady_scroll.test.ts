/*
 * Checks `useSteadyScroll` and `Nearness` without a device. The Reanimated mock records `scrollTo`
 * calls and ignores reactions, so the first test drives the hook by hand; the second group feeds
 * `Nearness` plain objects in place of measured views.
 */
import { renderHook } from '@testing-library/react';

import { screen } from '@/platform/screen';

import { Nearness, useSteadyScroll } from './use_steady_scroll';

/**
 * The `mock` prefix matters: Jest lifts `jest.mock` above the imports and rejects factories that
 * use ordinary outer variables.
 */
const mockScrolledTo = jest.fn();
/** Phones set shared values on another thread: reading one right after `set` still returns the old value. */
const mockLateValue = (value: unknown) => ({
  get: () => value,
  set: (next: unknown) => queueMicrotask(() => (value = next)),
});
jest.mock('react-native-reanimated', () => {
  const { useState } = jest.requireActual<typeof import('react')>('react');
  return {
    useSharedValue: (first: unknown) => useState(() => mockLateValue(first))[0],
    useAnimatedRef: () => ({ current: { scrollTo: mockScrolledTo } }),
    useAnimatedScrollHandler: (handler: unknown) => handler,
    useAnimatedReaction: () => {},
  };
});

test('keeps the reading position when pictures above the screen grow', async () => {
  const { scrolled, followGrowth, props } = renderHook(useSteadyScroll).result.current;
  scrolled.set(500);
  await Promise.resolve();
  followGrowth(100);
  // The second growth must build on the pending goal, 600 + 40 = 640, since the scrolled value is
  // still 500. The content size change then repeats the scroll to 640.
  followGrowth(40);
  await Promise.resolve();
  props.onContentSizeChange();
  const places = mockScrolledTo.mock.calls.map(([to]) => (to as { y: number }).y);
  expect(places).toEqual([600, 640, 640]);
});

// With a screen of 1000 and a margin of two screens, place 20000 keeps views that end after 18000
// and begin before 23000. The one at 4000 begins at 24000 and is dropped.
test.each([
  ['keeps a visible picture in memory', 0, true],
  ['keeps a picture two screens below', 2000, true],
  ['drops a picture four screens below', 4000, false],
  ['keeps a picture two screens above', -2000, true],
  ['drops a picture four screens above', -4000, false],
  ['keeps a high picture that begins far above and reaches the screen', -9000, true],
])('%s', (_, from, expected) => {
  jest.spyOn(screen, 'height', 'get').mockReturnValue(1000);
  const nearness = new Nearness();
  // The phone still reports an old position for the top of the page.
  const stale = 300;
  const at = (top: number, bottom: number) => ({ getBoundingClientRect: () => ({ top, bottom }) }) as never;
  nearness.start = at(stale, stale);
  nearness.moveTo(20_000);
  const top = stale + 20_000 + from;
  expect(nearness.isNear(at(top, top + (from < -4000 ? 10_000 : 500)))).toBe(expected);
});
