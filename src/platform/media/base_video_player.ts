import { clamp } from '../clamp';
import { ChangeNotifier, type Unsubscribe } from '../emitter';
import { hearing, type Place } from './sound/hearing';

/** The state of a player. All times are in milliseconds. */
export interface VideoValue {
  /** Null until the video has loaded, infinite for a live stream. */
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

/** Plays the video at one URL. Notifies its listeners whenever `value` changes. */
export abstract class BaseVideoPlayer extends ChangeNotifier {
  value = NOTHING;
  /**
   * Whether the video should play. One that is still loading, or that the system has interrupted, starts as soon as it
   * can.
   */
  isWanted = false;
  /** True if the page shows a play button, with which the user can resume the video after an interruption. */
  hasButton = false;
  protected isLooping = false;
  private isOpened = false;
  private isUnloaded = false;
  /** The position from which to continue after an error or `unload`. */
  private resumePosition = 0;
  private releaseSound: Unsubscribe | null = null;

  constructor(
    readonly url: string,
    readonly place: Place,
  ) {
    super();
  }

  /**
   * Resolves when the video has loaded, and rejects when it fails. Called again after an error, it retries from the
   * last position. After `dispose` the promise may stay pending.
   */
  initialize(): Promise<void> {
    if (!this.isOpened || this.value.errorDescription !== null) {
      this.isOpened = true;
      // A retry that fails before the video has loaded has no position: keep the earlier one.
      this.resumePosition = this.value.position || this.resumePosition;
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

  /** Frees the video's memory and stops its download until `restore` is called. */
  unload() {
    if (!this.isOpened) return;
    this.resumePosition = this.value.position || this.resumePosition;
    this.isOpened = false;
    this.isUnloaded = true;
    this.value = NOTHING;
    this.shut();
    this.notifyListeners();
  }

  /** Loads an unloaded video again. It continues from the same position, and stays paused if it was paused. */
  restore() {
    if (!this.isUnloaded) return;
    this.isUnloaded = false;
    // Ignored here: `value` tells the listeners about the error.
    this.initialize().catch(() => {});
  }

  /** A video that has ended restarts. */
  async play() {
    this.isWanted = true;
    this.releaseSound ??= hearing.play(this.place, isHeard => this.setMuted(!isHeard));
    if (this.value.duration !== null) await this.start();
  }

  async pause() {
    this.end();
    await this.rest();
  }

  /** Jumps to a position, or to the nearest end of the video if it lies outside. Does nothing in a live stream. */
  async seekTo(position: number): Promise<void> {
    const { duration } = this.value;
    if (duration !== null && Number.isFinite(duration)) this.jump(clamp(position, 0, duration));
  }

  setLooping(isLooping: boolean) {
    this.isLooping = isLooping;
    this.repeat(isLooping);
  }

  override dispose() {
    this.isUnloaded = false;
    this.end();
    super.dispose();
  }

  protected abstract repeat(isLooping: boolean): void;
  protected abstract start(): Promise<void>;
  protected abstract rest(): Promise<void>;
  protected abstract setMuted(isMuted: boolean): void;

  /** Starts to load the video. */
  protected abstract open(): void;
  /** Releases all that is loaded. */
  protected abstract shut(): void;
  protected abstract jump(position: number): void;

  protected change(part: Partial<VideoValue>) {
    if (!this.isOpened) return;
    const wasLoaded = this.value.duration !== null;
    this.value = { ...this.value, ...part };
    const { duration, position, isPlaying, errorDescription } = this.value;
    const isOver = duration !== null && position >= duration && !isPlaying && !this.isLooping;
    if (errorDescription !== null || isOver) this.end();
    else if (!wasLoaded && duration !== null) this.begin();
    this.notifyListeners();
  }

  private begin() {
    const place = this.resumePosition;
    this.resumePosition = 0;
    if (place) void this.seekTo(place);
    if (this.isWanted) void this.start();
  }

  private end() {
    this.isWanted = false;
    this.releaseSound?.();
    this.releaseSound = null;
  }
}

export interface VideoViewProps<Player> {
  player: Player;
  /** "cover" fills the view and crops the video; "fill" stretches it. */
  fit?: 'contain' | 'cover' | 'fill';
}
