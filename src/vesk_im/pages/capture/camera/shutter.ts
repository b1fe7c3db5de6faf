import { clamp } from '@/platform/clamp';
import { ChangeNotifier } from '@/platform/emitter';

/** What the shutter tells: it is touched, it has been held for long, it is let go. */
export enum RecordTypeState {
  START_PHOTO = 'RecordTypeState.START_PHOTO',
  START_VIDEO = 'RecordTypeState.START_VIDEO',
  END = 'RecordTypeState.END',
}

/** Milliseconds after which a press is a long one, and for which a film may run then. */
const PRESS_TIME = 500;
const RING_TIME = 15_000;
const FRAME_TIME = 25;
/** Pixels that a finger may move and still tap or hold. */
const SLOP = 18;

const share = (time: number, whole: number) => clamp(time / whole, 0, 1);

/** Turns a finger on the record button into signals. It notifies for each step of its animation. */
export class Shutter extends ChangeNotifier {
  /** Milliseconds. */
  private heldFor = 0;
  /** The finger has slid away before the film began, which then runs without it. */
  private isHandsFree = false;
  private timer: ReturnType<typeof setInterval> | null = null;

  constructor(private readonly onSignal: (signal: RecordTypeState) => void) {
    super();
  }

  /** From 0 to 1, until the film begins. */
  get pressed() {
    return share(this.heldFor, PRESS_TIME);
  }

  /** From 0 to 1, until the film has to end. */
  get filled() {
    return share(this.heldFor - PRESS_TIME, RING_TIME);
  }

  press() {
    // A finger that comes back takes the film over, so a tap ends it.
    if (this.isHandsFree) return void (this.isHandsFree = false);
    this.reset();
    const start = Date.now();
    this.timer = setInterval(() => {
      const wasFilming = this.pressed === 1;
      this.heldFor = Date.now() - start;
      this.notifyListeners();
      if (!wasFilming && this.pressed === 1) this.onSignal(RecordTypeState.START_VIDEO);
      if (this.filled === 1) this.end();
    }, FRAME_TIME);
    this.onSignal(RecordTypeState.START_PHOTO);
  }

  /** The finger is so many pixels from where it came down. */
  move(distance: number) {
    if (this.timer !== null && this.pressed < 1 && distance > SLOP) this.isHandsFree = true;
  }

  release() {
    if (!this.isHandsFree) this.end();
  }

  /** A touch that the system has taken away is no tap, but it ends a film. */
  cancel() {
    if (this.pressed === 1) this.end();
    else this.reset();
  }

  reset() {
    if (this.timer !== null) clearInterval(this.timer);
    this.timer = null;
    this.heldFor = 0;
    this.isHandsFree = false;
    this.notifyListeners();
  }

  private end() {
    if (this.timer === null) return;
    this.reset();
    this.onSignal(RecordTypeState.END);
  }
}
