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

const share = (time: number, whole: number) => Math.min(Math.max(time / whole, 0), 1);

/** Turns a finger on the record button into signals. It notifies for each step of its animation. */
export class Shutter extends ChangeNotifier {
  /** Milliseconds. */
  private heldFor = 0;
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
    this.reset();
    const start = Date.now();
    this.timer = setInterval(() => {
      const wasFilming = this.pressed === 1;
      this.heldFor = Date.now() - start;
      this.notifyListeners();
      if (!wasFilming && this.pressed === 1) this.onSignal(RecordTypeState.START_VIDEO);
      if (this.filled === 1) this.release();
    }, FRAME_TIME);
    this.onSignal(RecordTypeState.START_PHOTO);
  }

  release() {
    if (this.timer === null) return;
    this.reset();
    this.onSignal(RecordTypeState.END);
  }

  /** A touch that the system has taken away is no tap, but it ends a film. */
  cancel() {
    if (this.pressed === 1) this.release();
    else this.reset();
  }

  reset() {
    if (this.timer !== null) clearInterval(this.timer);
    this.timer = null;
    this.heldFor = 0;
    this.notifyListeners();
  }
}
