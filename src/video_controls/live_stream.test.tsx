import { act, render, screen } from '@testing-library/react';

import { touches } from '@/platform/input/touches';
import { BaseVideoPlayer, type VideoValue } from '@/platform/media/base_video_player';

import { LiveStream } from './live_stream';

const mockPlayers: MockPlayer[] = [];

class MockPlayer extends BaseVideoPlayer {
  isOpen = true;

  constructor() {
    super('1.flv', 'window');
    mockPlayers.push(this);
  }
  tell(value: Partial<VideoValue>) {
    act(() => this.change(value));
  }
  override dispose() {
    this.isOpen = false;
    super.dispose();
  }
  protected override open() {
    setTimeout(() => this.tell({ duration: Infinity }));
  }
  protected override async start() {
    this.tell({ isPlaying: true });
  }
  protected override async rest() {}
  protected override repeat() {}
  protected override shut() {}
  protected override jump() {}
  protected override setMuted() {}
}

jest.mock('@/platform/media/video_player', () => ({
  get VideoPlayerController() {
    return MockPlayer;
  },
  VideoPlayerView: () => null,
}));

const pass = (time = 0) => act(() => jest.advanceTimersByTimeAsync(time));
const fail = () => mockPlayers.at(-1)!.tell({ errorDescription: 'no network' });
const onStopped = jest.fn();
const open = () => mockPlayers.map(it => it.isOpen);

beforeEach(async () => {
  jest.useFakeTimers();
  mockPlayers.length = 0;
  onStopped.mockClear();
  render(<LiveStream url="1.flv" place="window" waiting="加载中" onStopped={onStopped} />);
  await pass(60_000);
});

test('reopens a stream that has buffered for ten seconds in total, even if no further event arrives', async () => {
  const [first] = mockPlayers;
  first!.tell({ isBuffering: true });
  await pass(6000);
  first!.tell({ isBuffering: false });
  await pass(60_000);
  first!.tell({ isBuffering: true });
  await pass(3900);
  expect(open()).toEqual([true]);
  await pass(200);
  expect(open()).toEqual([false, true]);
  await pass(60_000);
  expect(open()).toEqual([false, true]);
});

test('reopens a stream whose picture moves once more after the last "buffering" event', async () => {
  mockPlayers[0]!.tell({ isBuffering: true });
  mockPlayers[0]!.tell({ position: 1 });
  await pass(10_100);
  expect(open()).toEqual([false, true]);
});

test('retries for a minute after a network gap, and reports the end if the stream breaks off again', async () => {
  mockPlayers[0]!.tell({ isBuffering: true });
  await pass(10_000);
  for (let second = 0; second < 45; second += 3) {
    fail();
    screen.getByText('加载中');
    await pass(3000);
  }
  await pass(1000);
  expect(screen.queryByText('加载中')).toBeNull();
  expect([open().filter(Boolean).length, onStopped.mock.calls.length]).toEqual([1, 0]);
  fail();
  expect(onStopped).toHaveBeenCalledTimes(1);
});

test('a touch reopens a stream that a ringing phone call has paused', async () => {
  touches.emit();
  await pass();
  expect(open()).toEqual([true]);
  mockPlayers[0]!.tell({ isPlaying: false });
  touches.emit();
  await pass();
  expect(open()).toEqual([false, true]);
});
