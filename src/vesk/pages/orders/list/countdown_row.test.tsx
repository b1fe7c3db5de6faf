import { act, render, screen } from '@testing-library/react';

import { CountdownRow } from './countdown_row';

beforeEach(() => void jest.useFakeTimers());
afterEach(() => void jest.useRealTimers());

const pass = (time: number) => act(() => void jest.advanceTimersByTime(time));
const shown = () => screen.getByRole('timer').textContent;

function show(deadline: number) {
  const onExpired = jest.fn();
  return { onExpired, ...render(<CountdownRow deadline={deadline} onExpired={onExpired} />) };
}

test('the countdown turns red when less than two hours are left', () => {
  show(Date.now() + 7_200_000);
  const color = () => getComputedStyle(screen.getAllByText(':')[0]!).color;
  expect([shown(), color()]).toEqual(['02:00:00', 'rgb(51, 51, 51)']);
  pass(1000);
  expect([shown(), color()]).toEqual(['01:59:59', 'rgb(231, 57, 0)']);
});

test('the countdown includes the time during which it was unmounted or its timer was suspended', () => {
  const deadline = Date.now() + 101 * 3_600_000;
  show(deadline).unmount();
  pass(300_000);
  show(deadline);
  expect(shown()).toBe('100:55:00');
  jest.setSystemTime(Date.now() + 600_000);
  pass(1000);
  expect(shown()).toBe('100:44:59');
});

test('calls `onExpired` once, three seconds after zero, unless it has been unmounted', () => {
  const gone = show(Date.now() + 1500);
  const { onExpired } = show(Date.now() + 1500);
  pass(3999);
  gone.unmount();
  expect(onExpired).not.toHaveBeenCalled();
  pass(1);
  expect(onExpired).toHaveBeenCalled();
  pass(60_000);
  expect([shown(), onExpired.mock.calls.length, gone.onExpired.mock.calls.length]).toEqual([
    '00:00:00',
    1,
    0,
  ]);
});
