import { act, render, screen } from '@testing-library/react';

import { ExposureAreaContext } from '@/exposure/exposure_area';
import { ValueNotifier } from '@/platform/emitter';

import { LittlePreview30sWidget } from './little_preview_30s_widget';

let start = () => {};
jest.mock('@/video_controls/live_stream', () => ({
  LiveStream: ({ url, onStarted }: { url: string; onStarted: () => void }) => {
    start = onStarted;
    return url;
  },
}));

test('plays a preview while it is visible, for 30 seconds at most', () => {
  jest.useFakeTimers();
  (globalThis as { IS_REACT_ACT_ENVIRONMENT?: boolean }).IS_REACT_ACT_ENVIRONMENT = true;
  const place = { left: 0, top: 0, right: 100, bottom: 100 };
  jest.spyOn(HTMLElement.prototype, 'getBoundingClientRect').mockReturnValue(place as DOMRect);
  const pass = (time: number) => act(() => jest.advanceTimersByTime(time));
  const isPlaying = () => screen.queryByText('a.flv') !== null;

  const enabled = new ValueNotifier(false);
  let isShown = true;
  render(
    <ExposureAreaContext value={() => (isShown ? place : null)}>
      <LittlePreview30sWidget url="a.flv" enabled={enabled} />
    </ExposureAreaContext>,
  );
  expect(isPlaying()).toBe(false);
  act(() => (enabled.value = true));
  expect(isPlaying()).toBe(true);

  act(start);
  pass(20_000);
  isShown = false;
  pass(300);
  expect([isPlaying(), enabled.value]).toEqual([false, true]);
  isShown = true;
  pass(300);
  act(start);
  pass(29_000);
  expect(isPlaying()).toBe(true);
  pass(2000);
  expect([isPlaying(), enabled.value]).toEqual([false, false]);
});
