/*
 * Renders detectors inside exposure areas and checks, on fake timers, whether and how often they
 * report. Layout is faked too, so only `clip` and `isShown` decide what is visible. The detectors
 * share one controller whose list of reported keys outlives a test, so each test needs keys of its
 * own.
 */
import { cleanup, render } from '@testing-library/react';
import { Text } from 'react-native';

import { screen } from '@/platform/screen';

import { ExposureArea } from './exposure_area';
import { ExposureDetector } from './exposure_detector';
import { measureAgain } from './exposure_detector_controller';
import type { Rect } from './visibility_info';

beforeEach(() => {
  jest.useFakeTimers();
  jest.spyOn(screen, 'width', 'get').mockReturnValue(375);
  jest.spyOn(screen, 'height', 'get').mockReturnValue(812);
  const place = { left: 0, top: 0, right: 100, bottom: 100 } as DOMRect;
  // Every element measures 100 by 100, which lets a clip's lower edge be read as a percentage.
  jest.spyOn(HTMLElement.prototype, 'getBoundingClientRect').mockReturnValue(place);
});
afterEach(() => {
  // Unmounting comes first, so that the pending timer finds no views and does not renew itself.
  // Running it also clears the shared controller's `timer`; if that stayed set, no later test
  // would start measuring.
  cleanup();
  jest.runOnlyPendingTimers();
  jest.useRealTimers();
});

const upTo = (bottom: number) => (): Rect => ({ left: 0, top: 0, right: 100, bottom });

// The inner area reaches to 500 and so must not widen the outer one: clipped at 50 the fraction is
// 0.5, which is enough, and at 40 it is 0.4.
test.each([
  ['reports a fully visible view', {}, 1],
  ['ignores a view on a covered page', { isShown: () => false }, 0],
  ['reports a view that a list clips to half', { clip: upTo(50) }, 1],
  ['ignores a view that a list clips to less than half', { clip: upTo(40) }, 0],
])('%s', (name, area, expected) => {
  const onExposure = jest.fn();
  render(
    <ExposureArea {...area}>
      <ExposureArea clip={upTo(500)}>
        <ExposureDetector exposureKey={name} onExposure={onExposure}>
          <Text>view</Text>
        </ExposureDetector>
      </ExposureArea>
    </ExposureArea>,
  );
  jest.advanceTimersByTime(2000);
  expect(onExposure).toHaveBeenCalledTimes(expected);
});

test('a covered view is not measured, and is reported once it becomes visible', () => {
  const onExposure = jest.fn();
  let isShown = false;
  const shows = () => isShown;
  const view = (
    <ExposureDetector exposureKey="covered" onExposure={onExposure}>
      <Text>view</Text>
    </ExposureDetector>
  );
  const measure = jest.mocked(HTMLElement.prototype.getBoundingClientRect).mockClear();
  const { rerender } = render(<ExposureArea isShown={shows}>{view}</ExposureArea>);
  jest.advanceTimersByTime(5000);
  // A hidden area makes `measure` return before it touches the layout, and without any change of
  // position the timer stops.
  expect([measure.mock.calls.length, jest.getTimerCount()]).toEqual([0, 0]);

  isShown = true;
  // `view` is the same element as before, so it is the effect of `ExposureArea` that restarts the
  // timer.
  rerender(<ExposureArea isShown={shows}>{view}</ExposureArea>);
  jest.advanceTimersByTime(2000);
  expect(onExposure).toHaveBeenCalledTimes(1);
});

test('a view whose key changes is reported again without a render', () => {
  const onExposure = jest.fn();
  let version = 0;
  render(
    <ExposureDetector exposureKey={() => `menu ${version}`} onExposure={onExposure}>
      <Text>view</Text>
    </ExposureDetector>,
  );
  jest.advanceTimersByTime(2000);
  version++;
  // The timer stopped once `menu 0` was reported, and changing the variable renders nothing, so
  // the new key is noticed only after this call.
  measureAgain();
  jest.advanceTimersByTime(2000);
  expect(onExposure.mock.calls).toEqual([
    [expect.objectContaining({ key: 'menu 0' })],
    [expect.objectContaining({ key: 'menu 1' })],
  ]);
});
