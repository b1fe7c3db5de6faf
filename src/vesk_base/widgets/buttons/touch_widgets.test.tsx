import { act, fireEvent, render, screen } from '@testing-library/react';
import { Text } from 'react-native';

import { ItemTapWidget } from './touch_widgets';

const WHITE = 'rgb(255, 255, 255)';
const GREY = 'rgb(238, 238, 238)';

const onTap = jest.fn();
const background = () => getComputedStyle(screen.getByText('row').parentElement!).backgroundColor;

beforeEach(() => {
  jest.useFakeTimers();
  onTap.mockClear();
  render(
    <ItemTapWidget onTap={onTap}>
      <Text>row</Text>
    </ItemTapWidget>,
  );
});
afterEach(() => jest.useRealTimers());

test('looks pressed for a moment after a quick tap', () => {
  const row = screen.getByRole('button');
  fireEvent.mouseDown(row, { button: 0, buttons: 1 });
  fireEvent.mouseUp(row);
  fireEvent.click(row);
  expect(onTap).toHaveBeenCalledTimes(1);
  expect(background()).toBe(GREY);
  act(() => jest.advanceTimersByTime(50));
  expect(background()).toBe(WHITE);
});

test('does not call `onTap` if the press ends outside of the row', () => {
  fireEvent.mouseDown(screen.getByRole('button'), { button: 0, buttons: 1 });
  act(() => jest.advanceTimersByTime(300));
  expect(background()).toBe(GREY);
  fireEvent.mouseUp(document.body);
  act(() => jest.advanceTimersByTime(50));
  expect(background()).toBe(WHITE);
  expect(onTap).not.toHaveBeenCalled();
});
