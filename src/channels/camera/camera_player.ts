import { clamp } from '@/platform/clamp';
import { ChangeNotifier } from '@/platform/emitter';
import { playSound } from '@/platform/media/sound/play_sound';

import { tone } from '../tone';

const INTERVAL = 100;
/** In degrees: how far the camera turns within one `INTERVAL`, and how far it can turn to each side. */
const STEP = 2;
const LIMITS = { pan: 60, tilt: 20 };

/** By the SDK's direction codes: up, down, left, right. */
const MOVES = [
  { pan: 0, tilt: 1 },
  { pan: 0, tilt: -1 },
  { pan: -1, tilt: 0 },
  { pan: 1, tilt: 0 },
];

const limited = (value: number, limit: number) => clamp(value, -limit, limit);

interface Stream {
  serial: string;
  /** The address of the image that the camera shows. */
  picture: string;
}

/** Where a camera points, and where it is turning to. */
interface Head {
  pan: number;
  tilt: number;
  move: (typeof MOVES)[number] | null;
}

/** The fake SDK's player: which camera it streams, where that points, and whether its sound is on. */
export class CameraPlayer extends ChangeNotifier {
  stream: Stream | null = null;
  startedAt = 0;
  /** The position of the camera that was streamed last. */
  head: Head = { pan: 0, tilt: 0, move: null };
  isSoundOn = false;

  /** The cameras' positions by serial number. A camera keeps its position until its next stream. */
  private readonly heads = new Map<string, Head>();
  private timer?: ReturnType<typeof setInterval>;
  private silence: (() => void) | null = null;

  get isSpeaking() {
    return this.silence !== null;
  }

  start(stream: Stream) {
    this.stream = stream;
    const head = (this.head = this.heads.get(stream.serial) ?? { pan: 0, tilt: 0, move: null });
    this.heads.set(stream.serial, head);
    this.startedAt = Date.now();
    let shown = 0;
    this.timer = setInterval(() => {
      const second = Math.floor(Date.now() / 1000);
      const { move } = head;
      // While the camera does not turn, only its clock changes, once a second.
      if (!move && second === shown) return;
      shown = second;
      head.pan = limited(head.pan + (move?.pan ?? 0) * STEP, LIMITS.pan);
      head.tilt = limited(head.tilt + (move?.tilt ?? 0) * STEP, LIMITS.tilt);
      this.notifyListeners();
    }, INTERVAL);
    this.setSound(true);
  }

  stop() {
    clearInterval(this.timer);
    this.setSound(false);
    this.stream = null;
    this.notifyListeners();
  }

  /** Starts a movement, or stops it if `direction` is null. Returns false if no camera is streaming. */
  turn(direction: number | null): boolean {
    if (direction !== null && !this.stream) return false;
    this.head.move = direction === null ? null : (MOVES[direction] ?? null);
    return true;
  }

  setSound(isOn: boolean) {
    this.isSoundOn = isOn && this.stream !== null;
    if (this.isSoundOn) tone.start();
    else {
      tone.stop();
      this.hush();
    }
    this.notifyListeners();
  }

  /** The camera's loudspeaker plays a voice message. The user hears that only while the camera's sound is on. */
  speak(address: string) {
    this.hush();
    if (this.isSoundOn) this.silence = playSound(address, () => this.hush());
  }

  private hush() {
    this.silence?.();
    this.silence = null;
  }
}
