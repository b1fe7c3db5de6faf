import { clamp } from '@/platform/clamp';
import { ChangeNotifier } from '@/platform/emitter';

/** The signals of the shutter button: a finger touches it, has held it for long enough to record, or releases it. */
export enum RecordTypeState {
  START_PHOTO = 'RecordTypeState.START_PHOTO',
  START_VIDEO = 'RecordTypeState.START_VIDEO',
  END = 'RecordTypeState.END',
}

/** Milliseconds until a press starts a recording (`PRESS_TIME`), and the longest recording (`RING_TIME`). */
const PRESS_TIME = 500;
const RING_TIME = 15_000;
const FRAME_TIME = 25;
/** Pixels that the finger may move during a tap or a long press. */
const SLOP = 18;

const share = (time: number, whole: number) => clamp(time / whole, 0, 1);

/** Turns the touches of the record button into signals. Notifies its listeners at each frame of the animation. */
export class Shutter extends ChangeNotifier {
  /** In milliseconds. */
  private heldFor = 0;
  /** True if the finger has slid off the button before the recording began. Lifting the finger then does not end it. */
  private isHandsFree = false;
  private timer: ReturnType<typeof setInterval> | null = null;

  constructor(private readonly onSignal: (signal: RecordTypeState) => void) {
    super();
  }

  /** Progress of the press, from 0 to 1, until the recording begins. */
  get pressed() {
    return share(this.heldFor, PRESS_TIME);
  }

  /** Progress of the recording, from 0 to 1, until it has to end. */
  get filled() {
    return share(this.heldFor - PRESS_TIME, RING_TIME);
  }

  press() {
    // The recording goes on without a finger. This new touch takes over: lifting the finger ends the recording.
    if (this.isHandsFree) return void (this.isHandsFree = false);
    this.reset();
    const start = Date.now();
    this.timer = setInterval(() => {
      const wasRecording = this.pressed === 1;
      this.heldFor = Date.now() - start;
      this.notifyListeners();
      if (!wasRecording && this.pressed === 1) this.onSignal(RecordTypeState.START_VIDEO);
      if (this.filled === 1) this.end();
    }, FRAME_TIME);
    this.onSignal(RecordTypeState.START_PHOTO);
  }

  /** `distance`: pixels from where the finger touched down. */
  move(distance: number) {
    if (this.timer !== null && this.pressed < 1 && distance > SLOP) this.isHandsFree = true;
  }

  release() {
    if (!this.isHandsFree) this.end();
  }

  /** iOS or Android has cancelled the touch. That ends a recording, but does not take a photo as a release would. */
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
