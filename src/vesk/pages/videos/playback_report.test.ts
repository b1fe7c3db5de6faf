/*
 * Feeds `PlaybackReport` with invented player values and compares the events that reach a spied
 * tracker. One table covers start and end, the other the heartbeat, which fake timers move
 * forward.
 */
import { VeskEventTracker } from '@/vesk_gio/vesk_event_tracker';

import { VideoEntity } from '../../entity/videos/video_entity';
import { PlaybackReport } from './playback_report';

jest.useFakeTimers();
const track = jest.spyOn(VeskEventTracker, 'trackCustomEvent').mockResolvedValue();
const reported = () => track.mock.calls.map(([name]) => name);
const reportOf = (videoId: number) =>
  new PlaybackReport(new VideoEntity({ ...VideoEntity.singleVideo(''), videoId }));

// The reports of the first table are not disposed, so their intervals are cleared here.
beforeEach(() => {
  jest.clearAllTimers();
  track.mockClear();
});

// The end needs 80 % of the duration and at least 1000 ms: 7999 of 10 000 is too early, 8000 is
// enough, and 900 of 950 fails despite its 95 %. A video with the id -1 reports nothing.
test.each([
  { videoId: 7, duration: 10_000, positions: [0, 7999], events: ['startPlayVideo'] },
  {
    videoId: 7,
    duration: 10_000,
    positions: [0, 8000, 100, 9000],
    events: ['startPlayVideo', 'playVideoEnd'],
  },
  { videoId: 7, duration: 950, positions: [900], events: ['startPlayVideo'] },
  { videoId: -1, duration: 10_000, positions: [9000], events: [] },
])(
  'playing video $videoId at $positions of $duration ms reports $events',
  ({ videoId, duration, positions, events }) => {
    const report = reportOf(videoId);
    for (const position of positions) report.note({ isPlaying: true, position, duration });
    expect(reported()).toEqual(events);
  },
);

// The beat is a tenth of the whole seconds, rounded up, but at least 3: 25 s gives 3, 45 s gives
// 5, 61 s gives 7.
test.each([
  [25_000, 3],
  [45_000, 5],
  [61_000, 7],
])('reports a video of %i ms every %i seconds during playback', (duration, beat) => {
  const report = reportOf(7);
  const play = (isPlaying: boolean) => report.note({ isPlaying, position: 0, duration });
  // One beat passes after each step. Only the two playing steps report time; the pause is silent
  // and `dispose` ends the interval.
  for (const step of [() => play(true), () => play(false), () => play(true), () => report.dispose()]) {
    step();
    jest.advanceTimersByTime(beat * 1000);
  }
  expect(reported()).toEqual(['startPlayVideo', 'playVideoTime', 'playVideoTime']);
  expect(track.mock.lastCall![1]).toMatchObject({ videoId_var: '7', duration_var: String(beat) });
});
