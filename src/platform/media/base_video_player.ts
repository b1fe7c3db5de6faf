import { clamp } from '../clamp';
import { ChangeNotifier } from '../emitter';

/** What a player does at the moment. All times are in milliseconds. */
export interface VideoValue {
  /** None until the video is known, infinite for a live picture. */
  readonly duration: number | null;
  readonly position: number;
  readonly buffered: readonly { readonly start: number; readonly end: number }[];
  readonly size: { readonly width: number; readonly height: number };
  readonly isPlaying: boolean;
  readonly isBuffering: boolean;
  readonly errorDescription: string | null;
}

const NOTHING: VideoValue = {
  duration: null,
  position: 0,
  buffered: [],
  size: { width: 0, height: 0 },
  isPlaying: false,
  isBuffering: false,
  errorDescription: null,
};

/** Plays the video behind one address. It notifies whenever its value is another one. */
export abstract class BaseVideoPlayer extends ChangeNotifier {
  value = NOTHING;
  private isOpened = false;

  constructor(readonly url: string) {
    super();
  }

  /**
   * Completes as soon as the video is known; fails when it cannot be had, and then tries again the next time. A
   * player that is disposed meanwhile answers no more.
   */
  initialize(): Promise<void> {
    if (!this.isOpened || this.value.errorDescription !== null) {
      this.isOpened = true;
      this.value = NOTHING;
      this.open();
      this.notifyListeners();
    }
    return new Promise((resolve, reject) => {
      const settle = () => {
        const { duration, errorDescription } = this.value;
        if (duration === null && errorDescription === null) return;
        stop();
        if (errorDescription === null) resolve();
        else reject(new Error(errorDescription));
      };
      const stop = this.addListener(settle);
      settle();
    });
  }

  abstract play(): Promise<void>;
  abstract pause(): Promise<void>;

  /** A place beyond either end means that end. */
  async seekTo(position: number): Promise<void> {
    const { duration } = this.value;
    if (duration !== null && Number.isFinite(duration)) this.jump(clamp(position, 0, duration));
  }

  abstract setLooping(looping: boolean): void;

  /** From 0 to 1. */
  abstract setVolume(volume: number): void;

  /** Loads the video from its start. */
  protected abstract open(): void;
  protected abstract jump(position: number): void;

  protected change(part: Partial<VideoValue>) {
    this.value = { ...this.value, ...part };
    this.notifyListeners();
  }
}

export interface VideoViewProps<Player> {
  player: Player;
  /** "cover" fills the view and cuts off what is too much; "fill" stretches the picture. */
  fit?: 'contain' | 'cover' | 'fill';
}
