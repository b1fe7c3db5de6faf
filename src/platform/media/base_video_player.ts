import { clamp } from '../clamp';
import { ChangeNotifier, type Unsubscribe } from '../emitter';
import { hearing, type Place } from './sound/hearing';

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
  /** What was asked for last. A video that still loads, or that the system has interrupted, follows as soon as it can. */
  isWanted = false;
  /** The user can play it again by hand. */
  hasButton = false;
  protected isLooping = false;
  private isOpened = false;
  private isLetGo = false;
  /** Where the video stood when it failed or was let go. */
  private placeOfReturn = 0;
  private fallSilent: Unsubscribe | null = null;

  constructor(
    readonly url: string,
    readonly place: Place,
  ) {
    super();
  }

  /**
   * Completes as soon as the video is known; fails when it cannot be had, and then tries again the next time, from where
   * it has stood. A player that is disposed meanwhile answers no more.
   */
  initialize(): Promise<void> {
    if (!this.isOpened || this.value.errorDescription !== null) {
      this.isOpened = true;
      // One that fails again before it is known has not moved.
      this.placeOfReturn = this.value.position || this.placeOfReturn;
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

  /** Gives back the memory that it takes, and asks for no more data, until it is opened anew by `takeUp`. */
  letGo() {
    if (!this.isOpened) return;
    this.placeOfReturn = this.value.position || this.placeOfReturn;
    this.isOpened = false;
    this.isLetGo = true;
    this.value = NOTHING;
    this.shut();
    this.notifyListeners();
  }

  /** Goes on from where it was let go, and stands still there if it did so before. */
  takeUp() {
    if (!this.isLetGo) return;
    this.isLetGo = false;
    // A failure is one of its values.
    this.initialize().catch(() => {});
  }

  async play() {
    this.isWanted = true;
    this.fallSilent ??= hearing.play(this.place, isHeard => this.setMuted(!isHeard));
    if (this.value.duration !== null) await this.start();
  }

  async pause() {
    this.end();
    await this.rest();
  }

  /** A place beyond either end means that end. */
  async seekTo(position: number): Promise<void> {
    const { duration } = this.value;
    if (duration !== null && Number.isFinite(duration)) this.jump(clamp(position, 0, duration));
  }

  setLooping(isLooping: boolean) {
    this.isLooping = isLooping;
    this.repeat(isLooping);
  }

  override dispose() {
    this.isLetGo = false;
    this.end();
    super.dispose();
  }

  protected abstract repeat(isLooping: boolean): void;
  protected abstract start(): Promise<void>;
  protected abstract rest(): Promise<void>;
  protected abstract setMuted(isMuted: boolean): void;

  /** Loads the video from its start. */
  protected abstract open(): void;
  /** Drops all that is loaded. */
  protected abstract shut(): void;
  protected abstract jump(position: number): void;

  protected change(part: Partial<VideoValue>) {
    if (!this.isOpened) return;
    const wasKnown = this.value.duration !== null;
    this.value = { ...this.value, ...part };
    const { duration, position, isPlaying, errorDescription } = this.value;
    const isOver = duration !== null && position >= duration && !isPlaying && !this.isLooping;
    if (errorDescription !== null || isOver) this.end();
    else if (!wasKnown && duration !== null) this.begin();
    this.notifyListeners();
  }

  private begin() {
    const place = this.placeOfReturn;
    this.placeOfReturn = 0;
    if (place) void this.seekTo(place);
    if (this.isWanted) void this.start();
  }

  private end() {
    this.isWanted = false;
    this.fallSilent?.();
    this.fallSilent = null;
  }
}

export interface VideoViewProps<Player> {
  player: Player;
  /** "cover" fills the view and cuts off what is too much; "fill" stretches the picture. */
  fit?: 'contain' | 'cover' | 'fill';
}
