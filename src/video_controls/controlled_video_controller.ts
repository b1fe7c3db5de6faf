import type { ReactNode } from 'react';

import { appLife } from '@/platform/app/app_life';
import { ChangeNotifier } from '@/platform/emitter';
import { LogUtil } from '@/platform/log_util';
import { hearing } from '@/platform/media/sound/hearing';
import type { VideoPlayerController } from '@/platform/media/video_player';

interface Settings {
  /** The player it drives. It belongs to the caller, who disposes it. */
  videoPlayerController: VideoPlayerController;
  /** What lies over the picture to control it; it finds this object with `useControlledVideo`. */
  customControls: ReactNode;
  autoPlay?: boolean;
  looping?: boolean;
  /**
   * What the video does when another page hides its own: it rests until somebody plays it again, or it waits for its
   * page, and for the app, to come back. Left out, it plays on in silence.
   */
  underPages?: 'rests' | 'waits';
  /** The picture's own when left out. */
  aspectRatio?: number;
  /** The share of its height to which `transformVideoTexture` shrinks the picture. */
  changeTargetRatio?: number;
  /** Lies over everything, but not over a wide video in full screen, which has `rotatedOverlay`. */
  overlay?: ReactNode;
  rotatedOverlay?: ReactNode;
}

/** A player with its controls. It begins to load at once, so make it when the page has been mounted. */
export class ControlledVideoController extends ChangeNotifier {
  isFullScreen = false;
  /** The share of the height that the picture takes. */
  textureRatio = 1;

  readonly videoPlayerController: VideoPlayerController;
  readonly autoPlay: boolean;
  private isWaiting = false;
  private readonly stops: (() => void)[] = [];

  constructor(readonly settings: Settings) {
    super();
    this.videoPlayerController = settings.videoPlayerController;
    this.autoPlay = settings.autoPlay ?? false;
    if (settings.underPages) this.stops.push(hearing.addListener(() => this.followPage()));
    if (this.waits) this.stops.push(appLife.listen(() => this.followPage()));
    // Whether the video is wide turns out late, and full screen may have been asked for already.
    const { videoPlayerController: player } = this;
    player.hasButton = !!settings.customControls;
    let { size } = player.value;
    this.stops.push(
      player.addListener(() => {
        if (size === player.value.size) return;
        size = player.value.size;
        this.notifyListeners();
      }),
    );
    // The player itself tells of a failure.
    this.start().catch(error => LogUtil.v(`video: ${String(error)}`));
  }

  get isPlaying() {
    return this.videoPlayerController.value.isPlaying;
  }

  get isWide() {
    const { width, height } = this.videoPlayerController.value.size;
    return width > height;
  }

  /** Whether the whole player lies on its side, as a wide video does in full screen. */
  get isTurned() {
    return this.isFullScreen && this.isWide;
  }

  async play() {
    if (this.isSeen) await this.videoPlayerController.play();
    else this.isWaiting = this.waits;
  }

  pause() {
    this.isWaiting = false;
    return this.videoPlayerController.pause();
  }

  toggleFullScreen() {
    this.isFullScreen = !this.isFullScreen;
    this.notifyListeners();
  }

  exitFullScreen() {
    this.isFullScreen = false;
    this.notifyListeners();
  }

  /** Shrinks the picture to make room below it, or lets it grow back. */
  transformVideoTexture() {
    this.textureRatio = this.textureRatio === 1 ? (this.settings.changeTargetRatio ?? 1) : 1;
    this.notifyListeners();
  }

  override dispose() {
    for (const stop of this.stops) stop();
    super.dispose();
  }

  private async start() {
    this.videoPlayerController.setLooping(this.settings.looping ?? true);
    const known = this.videoPlayerController.initialize();
    if (this.autoPlay) void this.play();
    await known;
  }

  private get waits() {
    return this.settings.underPages === 'waits';
  }

  private get isSeen() {
    if (!this.settings.underPages) return true;
    return hearing.here === this.videoPlayerController.place && !(this.waits && appLife.state === 'paused');
  }

  private followPage() {
    const { isSeen, videoPlayerController: player } = this;
    if (isSeen && this.isWaiting) {
      this.isWaiting = false;
      void player.play();
    } else if (!isSeen && player.isWanted) {
      this.isWaiting = this.waits;
      void player.pause();
    }
  }
}
