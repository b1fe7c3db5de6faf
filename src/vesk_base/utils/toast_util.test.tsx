import { act, render, screen } from '@testing-library/react';

import { OverlayHost } from '@/platform/view/overlay_host';

import { ToastUtil } from './toast_util';

const shown = () => screen.queryAllByRole('alert').map(it => it.textContent);

beforeEach(() => {
  jest.useFakeTimers();
  render(<OverlayHost />);
});
afterEach(() => {
  // Long enough for the next test to show the same text again.
  act(() => jest.advanceTimersByTime(5000));
  jest.useRealTimers();
});

test('shows a toast for two seconds; another text replaces it, and stays for two seconds too', () => {
  act(() => ToastUtil.show('A'));
  act(() => jest.advanceTimersByTime(1500));
  act(() => ToastUtil.showNegativeToast('B'));
  expect(shown()).toEqual(['B']);
  act(() => jest.advanceTimersByTime(1999));
  expect(shown()).toEqual(['B']);
  act(() => jest.advanceTimersByTime(1));
  expect(shown()).toEqual([]);
});

test('does not repeat a text within two seconds, even as another kind of toast', () => {
  act(() => ToastUtil.showPositiveToast('A'));
  act(() => jest.advanceTimersByTime(1000));
  act(() => {
    ToastUtil.showNegativeToast('A');
    ToastUtil.show('');
    ToastUtil.show(null);
    ToastUtil.show('A');
  });
  act(() => jest.advanceTimersByTime(1000));
  expect(shown()).toEqual([]);
  act(() => ToastUtil.show('A'));
  expect(shown()).toEqual(['A']);
});

test('an error waits until an important toast has ended; any other toast replaces it at once', () => {
  act(() => ToastUtil.show('paid', { isImportant: true, duration: 3000 }));
  act(() => jest.advanceTimersByTime(30));
  act(() => ToastUtil.showNegativeToast('offline'));
  act(() => jest.advanceTimersByTime(2969));
  expect(shown()).toEqual(['paid']);
  act(() => jest.advanceTimersByTime(1));
  expect(shown()).toEqual(['offline']);

  act(() => ToastUtil.show('being confirmed', { isImportant: true }));
  act(() => ToastUtil.show('confirmed'));
  expect(shown()).toEqual(['confirmed']);
});

test.each([
  { event: 'that is repeated at once', text: 'paid', at: 1000, end: 3000 },
  { event: 'that is repeated later', text: 'paid', at: 2500, end: 5500 },
  { event: 'that another toast replaces', text: 'saved', at: 2500, end: 4500 },
])('an error that waits for an important toast $event is shown in the end', ({ text, at, end }) => {
  const show = (it: string) => ToastUtil.show(it, it === 'paid' ? { isImportant: true, duration: 3000 } : {});
  act(() => show('paid'));
  act(() => ToastUtil.showNegativeToast('offline'));
  act(() => jest.advanceTimersByTime(at));
  act(() => show(text));
  act(() => jest.advanceTimersByTime(end - at - 1));
  expect(shown()).toEqual([text]);
  act(() => jest.advanceTimersByTime(1));
  expect(shown()).toEqual(['offline']);
});
