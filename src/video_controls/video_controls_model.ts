import { ChangeNotifier } from '@/platform/emitter';
import type { ControlledVideoController } from './controlled_video_controller';

const SHOW_AFTER_START = 200;
const SHOW_AFTER_EXPAND = 300;
const HIDE_AFTER = 3000;

type Timer = ReturnType<typeof setTimeout>;

/** Decides when the controls over a video show, and what their buttons do. */
export class VideoControlsModel extends ChangeNotifier {
  isHidden = true;
  isDragging = false;
  private isShownByTouch = false;
  private hideTimer?: Timer;
  private initTimer?: Timer;
  private expandTimer?: Timer;

  constructor(private readonly controlled: ControlledVideoController) {
    super();
  }

  private get player() {
    return this.controlled.videoPlayerController;
  }

  /** The video has played to its end. */
  get isFinished() {
    const { duration, position } = this.player.value;
    return duration !== null && position >= duration;
  }

  start() {
    if (this.player.value.isPlaying || this.controlled.autoPlay) this.startHideTimer();
    this.initTimer = setTimeout(() => this.setHidden(false), SHOW_AFTER_START);
  }

  override dispose() {
    super.dispose();
    for (const timer of [this.hideTimer, this.initTimer, this.expandTimer]) clearTimeout(timer);
  }

  /** Shows the controls for another while. */
  readonly cancelAndRestart = () => {
    this.startHideTimer();
    this.isShownByTouch = true;
    this.setHidden(false);
  };

  readonly playPause = () => {
    if (this.player.value.isPlaying) {
      clearTimeout(this.hideTimer);
      this.setHidden(false);
      void this.player.pause();
    } else {
      this.resume();
    }
  };

  /** Plays on, from the start when the video is over, and loads it anew when that has failed. */
  readonly resume = () => {
    this.cancelAndRestart();
    void this.play();
  };

  /** It can be seen as long as the video rests, whether or not the bar shows. */
  readonly tapLargeButton = () => {
    if (this.isHidden && this.player.value.isPlaying) this.cancelAndRestart();
    else this.playPause();
  };

  /** A tap beside the buttons. */
  readonly tapPicture = () => {
    if (this.isHidden) {
      this.cancelAndRestart();
    } else if (!this.player.value.isPlaying) {
      this.playPause();
      this.setHidden(true);
    } else if (this.isShownByTouch) {
      this.setHidden(true);
    } else {
      this.cancelAndRestart();
    }
  };

  readonly toggleFullScreen = () => {
    this.setHidden(true);
    this.controlled.toggleFullScreen();
    clearTimeout(this.expandTimer);
    this.expandTimer = setTimeout(this.cancelAndRestart, SHOW_AFTER_EXPAND);
  };

  readonly startDrag = () => {
    clearTimeout(this.hideTimer);
    this.setDragging(true);
  };

  readonly endDrag = () => {
    this.startHideTimer();
    this.setDragging(false);
  };

  private async play() {
    try {
      if (this.isFinished) await this.player.seekTo(0);
      await this.player.initialize();
      await this.player.play();
    } catch {
      // The player tells of its failure itself.
    }
  }

  private startHideTimer() {
    clearTimeout(this.hideTimer);
    this.hideTimer = setTimeout(() => this.setHidden(true), HIDE_AFTER);
  }

  private setHidden(isHidden: boolean) {
    this.isHidden = isHidden;
    this.notifyListeners();
  }

  private setDragging(isDragging: boolean) {
    this.isDragging = isDragging;
    this.notifyListeners();
  }
}
