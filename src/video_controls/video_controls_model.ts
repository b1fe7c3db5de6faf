import { ChangeNotifier } from '@/platform/emitter';
import type { ControlledVideoController } from './controlled_video_controller';

const SHOW_AFTER_START = 200;
const SHOW_AFTER_EXPAND = 300;
const HIDE_AFTER = 3000;

type Timer = ReturnType<typeof setTimeout>;

/** Shows and hides the controls over a video, and handles their buttons. */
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

  /** Shows the controls, and hides them after three seconds without a touch. */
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

  /** Resumes the video. Reloads one that has failed. */
  readonly resume = () => {
    this.cancelAndRestart();
    void this.play();
  };

  /** Plays or pauses the video. If it plays with hidden controls, only shows them. */
  readonly tapLargeButton = () => {
    if (this.isHidden && this.player.value.isPlaying) this.cancelAndRestart();
    else this.playPause();
  };

  /** Handles a tap on the picture, outside the buttons. */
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
      await this.player.initialize();
      await this.player.play();
    } catch {
      // The controls show the error, which is in `player.value`.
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
