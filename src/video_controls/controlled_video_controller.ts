import type { ReactNode } from 'react';

import { appLife } from '@/platform/app/app_life';
import { ChangeNotifier } from '@/platform/emitter';
import { LogUtil } from '@/platform/log_util';
import { hearing } from '@/platform/media/sound/hearing';
import type { VideoPlayerController } from '@/platform/media/video_player';

interface Settings {
  /** The caller owns this player and has to dispose it. */
  videoPlayerController: VideoPlayerController;
  /** Shown over the picture. These views get this controller from `useControlledVideo`. */
  customControls: ReactNode;
  autoPlay?: boolean;
  looping?: boolean;
  /**
   * What happens when another page covers the video. "rests": it pauses. "waits": it pauses, in the background too, and
   * resumes on return. By default it plays on, muted.
   */
  underPages?: 'rests' | 'waits';
  /** By default the video's own. */
  aspectRatio?: number;
  /** Fraction of its height (0 to 1) to which `transformVideoTexture` shrinks the picture. */
  changeTargetRatio?: number;
  /** Shown on top of the controls. A landscape video in full screen shows `rotatedOverlay` instead. */
  overlay?: ReactNode;
  rotatedOverlay?: ReactNode;
}

/** Drives a player that has controls. It starts loading in the constructor, so create it after the page has mounted. */
export class ControlledVideoController extends ChangeNotifier {
  isFullScreen = false;
  /** Height of the picture as a fraction (0 to 1) of the whole player. */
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
    // Notifies when the video's size arrives: `isTurned` depends on it, and full screen may be on already.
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
    // The controls show the error, which is in the player's `value`.
    this.start().catch(error => LogUtil.v(`video: ${String(error)}`));
  }

  get isPlaying() {
    return this.videoPlayerController.value.isPlaying;
  }

  get isWide() {
    const { width, height } = this.videoPlayerController.value.size;
    return width > height;
  }

  /** Whether the player is rotated by 90°, as a landscape video is in full screen. */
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

  /** Shrinks the picture to make room below it, or restores its height. */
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
