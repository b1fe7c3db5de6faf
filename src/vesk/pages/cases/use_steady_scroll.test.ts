import { renderHook } from '@testing-library/react';

import { useSteadyScroll } from './use_steady_scroll';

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
