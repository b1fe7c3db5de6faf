import { act, fireEvent, render, screen } from '@testing-library/react';

import { CustomTextButton } from './custom_text_button';
import { GradientBgButton } from './gradient_bg_button';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

/** Taps the button at the given times, in milliseconds. */
function tapAt(...times: number[]) {
  let now = 0;
  for (const time of times) {
    jest.advanceTimersByTime(time - now);
    now = time;
    fireEvent.click(screen.getByRole('button'));
  }
}

const gradient = (props: object) => (onTap: () => void) => (
  <GradientBgButton height={40} title="确定" onTap={onTap} {...props} />
);
const text = (props: object) => (onTap: () => void) => (
  <CustomTextButton text="发送" fontSize={14} color="#35C4C4" onTap={onTap} {...props} />
);

test.each([
  ['ignores another tap within a second', gradient({}), [0, 500], 1],
  ['measures the second from the last tap, even an ignored one', gradient({}), [0, 900, 1800], 1],
  ['ignores another tap after exactly a second', text({}), [0, 1000], 1],
  ['accepts another tap after more than a second', text({}), [0, 1100], 2],
  ['accepts every tap without `avoidBatter`', gradient({ avoidBatter: false }), [0, 10, 20], 3],
  ['treats null as enabled', gradient({ enabled: null }), [0], 1],
  ['ignores taps on a disabled button', gradient({ enabled: false }), [0, 2000], 0],
  ['ignores taps on a disabled text button', text({ enabled: false }), [0, 2000], 0],
])('%s', (_, build, times, count) => {
  const onTap = jest.fn();
  render(build(onTap));
  tapAt(...times);
  expect(onTap).toHaveBeenCalledTimes(count);
});

test.each([
  ['resolves', () => Promise.resolve()],
  ['rejects', () => Promise.reject(new Error('refused'))],
])('is busy and ignores taps until the promise of `onTap` %s', async (_, end) => {
  const onTap = jest.fn(() => new Promise(resolve => setTimeout(resolve, 2000)).then(end));
  render(gradient({ avoidBatter: false })(onTap));
  const isBusy = () => screen.getByRole('button').getAttribute('aria-busy') === 'true';
  tapAt(0, 10);
  await act(() => jest.advanceTimersByTimeAsync(90));
  expect([isBusy(), onTap.mock.calls.length]).toEqual([true, 1]);
  await act(() => jest.advanceTimersByTimeAsync(2000));
  expect(isBusy()).toBe(false);
  tapAt(0);
  expect(onTap).toHaveBeenCalledTimes(2);
});
