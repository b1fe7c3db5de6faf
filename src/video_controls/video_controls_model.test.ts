import { BaseVideoPlayer, type VideoValue } from '@/platform/media/base_video_player';
import type { VideoPlayerController } from '@/platform/media/video_player';
import { ControlledVideoController } from './controlled_video_controller';

import { VideoControlsModel } from './video_controls_model';

class Player extends BaseVideoPlayer {
  readonly done: string[] = [];
  /** `loads` holds the result of each load, in order. */
  constructor(private readonly loads: Partial<VideoValue>[]) {
    super('http://localhost/a.mp4', 'window');
  }
  protected override async start() {
    this.done.push('play');
    this.change({ isPlaying: true });
  }
  protected override async rest() {
    this.done.push('pause');
    this.change({ isPlaying: false });
  }
  protected override repeat() {}
  protected override shut() {}
  protected override setMuted() {}
  playTo(position: number) {
    this.change({ position });
  }
  protected override open() {
    this.done.push('open');
    const found = this.loads.shift()!;
    queueMicrotask(() => this.change(found));
  }
  protected override jump(position: number) {
    this.done.push(`jump ${position}`);
    this.change({ position });
  }
}

const VIDEO = { duration: 10_000, size: { width: 640, height: 360 } };
const FAILURE = { errorDescription: '404' };

async function start({ autoPlay = true, loads = [VIDEO] as Partial<VideoValue>[] } = {}) {
  const player = new Player(loads);
  const controlled = new ControlledVideoController({
    videoPlayerController: player as unknown as VideoPlayerController,
    autoPlay,
    customControls: null,
  });
  await jest.advanceTimersByTimeAsync(0);
  const model = new VideoControlsModel(controlled);
  model.start();
  await jest.advanceTimersByTimeAsync(200);
  player.done.length = 0;
  return { player, controlled, model };
}

const pass = (milliseconds: number) => jest.advanceTimersByTimeAsync(milliseconds);

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('shows the controls after the start and hides them after three seconds without a touch', async () => {
  const { model } = await start();
  expect(model.isHidden).toBe(false);
  await pass(2800);
  expect(model.isHidden).toBe(true);

  model.cancelAndRestart();
  await pass(2000);
  model.cancelAndRestart();
  await pass(2000);
  expect(model.isHidden).toBe(false);
  await pass(1000);
  expect(model.isHidden).toBe(true);
});

test('keeps the controls while the video is paused or the user drags the progress bar', async () => {
  const { player, model } = await start();
  model.playPause();
  await pass(10_000);
  expect([player.done, model.isHidden]).toEqual([['pause'], false]);

  model.playPause();
  model.startDrag();
  await pass(10_000);
  expect(model.isHidden).toBe(false);
  model.endDrag();
  await pass(3000);
  expect(model.isHidden).toBe(true);
});

test('a tap on the picture plays a paused video, and hides controls that a touch has shown', async () => {
  const { player, model } = await start({ autoPlay: false });
  model.tapPicture();
  await pass(0);
  expect([player.done, model.isHidden]).toEqual([['play'], true]);
  model.tapPicture();
  expect(model.isHidden).toBe(false);
  model.tapPicture();
  expect([player.done, model.isHidden]).toEqual([['play'], true]);
});

test('the large button shows hidden controls if the video plays, and resumes a paused video', async () => {
  const { player, model } = await start();
  await pass(3000);
  expect(model.isHidden).toBe(true);
  model.tapLargeButton();
  expect([player.done, model.isHidden]).toEqual([[], false]);
  await pass(3000);
  await player.pause();
  model.tapLargeButton();
  await pass(0);
  expect(player.done).toEqual(['pause', 'play']);
});

test('a video that has ended counts as finished, and the play button plays it again', async () => {
  const { player, model } = await start({ autoPlay: false });
  player.playTo(10_000);
  expect(model.isFinished).toBe(true);
  model.playPause();
  await pass(0);
  expect(player.done).toEqual(['play']);
});

test('resuming a failed video loads it again, as often as needed', async () => {
  const { player, model } = await start({ loads: [FAILURE, FAILURE, VIDEO] });
  expect(player.value.errorDescription).toBe('404');
  model.resume();
  await pass(0);
  expect(player.done).toEqual(['open']);
  model.resume();
  await pass(0);
  expect(player.done).toEqual(['open', 'open', 'play']);
  expect(player.value.errorDescription).toBeNull();
});

test('full screen rotates a landscape video and shows its controls again after the rotation', async () => {
  const { controlled, model } = await start();
  model.toggleFullScreen();
  expect([controlled.isTurned, model.isHidden]).toEqual([true, true]);
  await pass(300);
  expect(model.isHidden).toBe(false);
  controlled.exitFullScreen();
  expect(controlled.isTurned).toBe(false);
});
