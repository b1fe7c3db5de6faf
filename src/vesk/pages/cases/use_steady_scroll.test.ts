import { renderHook } from '@testing-library/react';

import { screen } from '@/platform/screen';

import { Nearness, useSteadyScroll } from './use_steady_scroll';

const mockScrolledTo = jest.fn();
/** As on a phone, where values are set on another thread: what is read at once is the value before. */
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

test('a page whose pictures grow above the screen goes straight to where its reader was', async () => {
  const { scrolled, followGrowth, props } = renderHook(useSteadyScroll).result.current;
  scrolled.set(500);
  await Promise.resolve();
  followGrowth(100);
  followGrowth(40);
  await Promise.resolve();
  props.onContentSizeChange();
  const places = mockScrolledTo.mock.calls.map(([to]) => (to as { y: number }).y);
  expect(places).toEqual([600, 640, 640]);
});

test.each([
  ['seen', 0, true],
  ['two screens below', 2000, true],
  ['four screens below', 4000, false],
  ['two screens above', -2000, true],
  ['four screens above', -4000, false],
  ['begun far above, and higher than all of that', -9000, true],
])('a picture that is %s', (_, from, expected) => {
  jest.spyOn(screen, 'height', 'get').mockReturnValue(1000);
  const nearness = new Nearness();
  // Where the phone still believes the top of the page to be.
  const stale = 300;
  const at = (top: number, bottom: number) => ({ getBoundingClientRect: () => ({ top, bottom }) }) as never;
  nearness.start = at(stale, stale);
  nearness.moveTo(20_000);
  const top = stale + 20_000 + from;
  expect(nearness.isNear(at(top, top + (from < -4000 ? 10_000 : 500)))).toBe(expected);
});
