import type { ReactNode } from 'react';

import { ChangeNotifier } from '@/platform/emitter';
import { LogUtil } from '@/platform/log_util';
import type { VideoPlayerController } from '@/platform/media/video_player';

interface Settings {
  /** The player it drives. It belongs to the caller, who disposes it. */
  videoPlayerController: VideoPlayerController;
  /** What lies over the picture to control it; it finds this object with `useControlledVideo`. */
  customControls: ReactNode;
  autoPlay?: boolean;
  looping?: boolean;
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
  /** A pause that comes while the video loads holds, whatever `autoPlay` says. */
  private wasPaused = false;

  constructor(readonly settings: Settings) {
    super();
    this.videoPlayerController = settings.videoPlayerController;
    this.autoPlay = settings.autoPlay ?? false;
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

  play() {
    this.wasPaused = false;
    return this.videoPlayerController.play();
  }

  pause() {
    this.wasPaused = true;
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

  private async start() {
    this.videoPlayerController.setLooping(this.settings.looping ?? true);
    await this.videoPlayerController.initialize();
    // Only now it is known whether the video is wide; full screen may have been asked for already.
    this.notifyListeners();
    if (this.autoPlay && !this.wasPaused) await this.play();
  }
}
