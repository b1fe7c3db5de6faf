import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { createRef } from 'react';
import { StyleSheet, Text, type ViewProps } from 'react-native';

import { Emitter } from '@/platform/emitter';
import { ChannelError, registerChannelHandler } from '@/platform/native/channel';

import { EzvizCameraView } from './ezviz_camera_view';
import { EzvizEvent, EzvizPlugin } from './ezviz_plugin';

const events = new Emitter<unknown>();
const invoke = jest.fn();
const fired: unknown[] = [];
EzvizPlugin.eventBus.on(EzvizEvent, ({ status }) => fired.push(status));

const calls = () => invoke.mock.calls.map(([method]) => method);
const shown = () => [screen.queryByText('加载'), screen.queryByText('刷新重试')].map(it => it?.textContent);

const renewToken = async () => 'new';

const Camera = ({ serial }: { serial: string }) => (
  <EzvizCameraView
    accessToken="at"
    appKey="key"
    deviceSerial={serial}
    loadingWidget={<Text>加载</Text>}
    renewToken={renewToken}
  />
);

beforeEach(() => {
  registerChannelHandler('ezviz_plugin', { events, invoke });
  invoke.mockReset().mockResolvedValue(null);
  fired.length = 0;
});

test('shows a loading view, the picture or a retry button, as the player reports, and retries with a new token', async () => {
  const { unmount } = render(<Camera serial="C1" />);
  await waitFor(() =>
    expect(invoke.mock.calls).toEqual([
      ['startToPlay', { accessToken: 'at', appKey: 'key', deviceSerial: 'C1', cameraNo: '1' }],
    ]),
  );
  for (const { event, shows } of [
    { event: 102, shows: [] },
    { event: 1000, shows: ['加载'] },
    { event: '103', shows: ['加载'] },
    { event: 103, shows: [undefined, '刷新重试'] },
  ]) {
    events.emit(event);
    await waitFor(() => expect(shown()).toEqual([shows[0], shows[1]]));
  }
  expect(fired).toEqual(['EzvizStatus.playSuccess', 'EzvizStatus.playFail']);

  fireEvent.click(screen.getByRole('button'));
  expect(shown()).toEqual(['加载', undefined]);
  await waitFor(() => expect(invoke.mock.lastCall![1]).toMatchObject({ accessToken: 'new' }));
  unmount();
  events.emit(102);
  expect(calls()).toEqual(['startToPlay', 'startToPlay', 'release']);
  expect(fired).toHaveLength(2);
});

test('the native view fills its parent, and the player starts once it has been created', async () => {
  const View = jest.fn((_: ViewProps & { onViewCreated?(): void }) => null);
  registerChannelHandler('ezviz_plugin', { events, invoke, View });
  const { unmount } = render(<Camera serial="C1" />);
  await new Promise(resolve => setTimeout(resolve, 100));
  expect(calls()).toEqual([]);
  const { style, onViewCreated } = View.mock.lastCall![0];
  expect(StyleSheet.flatten(style)).toMatchObject(StyleSheet.flatten(StyleSheet.absoluteFill));
  onViewCreated?.();
  expect(calls()).toEqual(['startToPlay']);
  unmount();
  // The page may be left before its native view is created.
  onViewCreated?.();
  expect(calls()).toEqual(['startToPlay', 'release']);
});

test('shows the retry button when the player cannot be started', async () => {
  invoke.mockRejectedValueOnce(new ChannelError('DOWN'));
  render(<Camera serial="C1" />);
  await screen.findByText('刷新重试');
});

test('retries a failed camera once the phone is online again', async () => {
  render(<Camera serial="C1" />);
  await waitFor(() => expect(calls()).toEqual(['startToPlay']));
  const onLine = jest.spyOn(navigator, 'onLine', 'get');
  const change = (isOnline: boolean) => {
    onLine.mockReturnValue(isOnline);
    return act(async () => void window.dispatchEvent(new Event(isOnline ? 'online' : 'offline')));
  };
  await change(false);
  await change(true);
  expect(calls()).toHaveLength(1);
  await change(false);
  act(() => events.emit(103));
  await change(true);
  expect(calls()).toEqual(['startToPlay', 'startToPlay']);
  // A change from one network to another, without being offline, does not retry.
  act(() => events.emit(103));
  await change(true);
  expect(calls()).toHaveLength(2);
});

test("releases the SDK's single player before the next camera starts, and not again at the unmount", async () => {
  const first = render(<Camera serial="C1" />);
  await waitFor(() => expect(calls()).toEqual(['startToPlay']));
  render(<Camera serial="C2" />);
  await waitFor(() => expect(calls()).toEqual(['startToPlay', 'release', 'startToPlay']));
  first.unmount();
  expect(calls()).toHaveLength(3);
});

test('stops streaming under another page and in the background, and restarts when the user is back', async () => {
  const ref = createRef<EzvizCameraView>();
  render(<EzvizCameraView ref={ref} accessToken="at" appKey="key" deviceSerial="C1" loadingWidget={null} />);
  await waitFor(() => expect(calls()).toEqual(['startToPlay']));
  const view = ref.current!;
  const after = (change: () => void) => {
    invoke.mockClear();
    act(change);
    return calls();
  };
  jest.useFakeTimers();
  expect(after(() => view.didPushNext())).toEqual([]);
  // A short look at another page keeps the connection.
  expect(after(() => view.didPopNext())).toEqual([]);
  expect(after(() => jest.advanceTimersByTime(60_000))).toEqual([]);
  view.didPushNext();
  expect(after(() => jest.advanceTimersByTime(60_000))).toEqual(['release']);
  expect(after(() => view.didChangeAppLifecycleState('resumed'))).toEqual([]);
  expect(after(() => view.didPopNext())).toEqual(['startToPlay']);
  expect(after(() => view.didChangeAppLifecycleState('paused'))).toEqual(['release']);
  expect(after(() => view.didChangeAppLifecycleState('resumed'))).toEqual(['startToPlay']);

  // The app goes to the background while a retry still loads the new token.
  act(() => events.emit(103));
  invoke.mockClear();
  fireEvent.click(screen.getByRole('button'));
  await act(async () => view.didChangeAppLifecycleState('paused'));
  expect(calls()).toEqual(['release']);
  jest.useRealTimers();
});
