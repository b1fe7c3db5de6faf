import { ChangeNotifier } from '@/platform/emitter';

import { tone } from './tone';

const INTERVAL = 100;
/** Degrees between two pictures, and how far the head turns to each side. */
const STEP = 2;
const LIMITS = { pan: 60, tilt: 20 };

/** By the codes of the SDK: up, down, left, right. */
const MOVES = [
  { pan: 0, tilt: 1 },
  { pan: 0, tilt: -1 },
  { pan: -1, tilt: 0 },
  { pan: 1, tilt: 0 },
];

const clamp = (value: number, limit: number) => Math.max(-limit, Math.min(limit, value));

export interface Stream {
  serial: string;
  /** The address of what the camera looks at. */
  picture: string;
}

/** A camera that runs: its clock, where its head points and whether it is heard. */
export class CameraPlayer extends ChangeNotifier {
  stream: Stream | null = null;
  /** Since the start. */
  milliseconds = 0;
  pan = 0;
  tilt = 0;
  isSoundOn = false;

  private move: (typeof MOVES)[number] | null = null;
  private timer?: ReturnType<typeof setInterval>;

  start(stream: Stream) {
    this.stream = stream;
    const startedAt = Date.now();
    this.timer = setInterval(() => {
      this.milliseconds = Date.now() - startedAt;
      this.pan = clamp(this.pan + (this.move?.pan ?? 0) * STEP, LIMITS.pan);
      this.tilt = clamp(this.tilt + (this.move?.tilt ?? 0) * STEP, LIMITS.tilt);
      this.notifyListeners();
    }, INTERVAL);
    this.setSound(true);
  }

  stop() {
    clearInterval(this.timer);
    this.setSound(false);
    Object.assign(this, { stream: null, milliseconds: 0, pan: 0, tilt: 0, move: null });
    this.notifyListeners();
  }

  /** Turns until told to stop. A camera that does not run refuses. */
  turn(direction: number | null): boolean {
    this.move = direction === null ? null : (MOVES[direction] ?? null);
    return this.stream !== null;
  }

  setSound(isOn: boolean) {
    this.isSoundOn = isOn && this.stream !== null;
    if (this.isSoundOn) tone.start();
    else tone.stop();
    this.notifyListeners();
  }
}
