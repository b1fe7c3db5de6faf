import { keepAwake } from '../../device/keep_awake';
import { Emitter } from '../../emitter';
import { files } from '../../storage/files';
import { hearing } from './hearing';
import { playSound } from './play_sound';

/** Plays one voice file at a time, for as long as the user stays where it began. */
export class VoicePlayer {
  /** The voice has come to its end, or has turned out to be none. Not after `stop`. */
  readonly completed = new Emitter();

  private run = 0;
  private silence: (() => void) | null = null;
  private isDisposed = false;

  /** False when the file is missing, when a talk is heard instead, or when a stop or another voice has come between. */
  async play(path: string): Promise<boolean> {
    this.stop();
    const { run } = this;
    const address = await files.addressOf(path).catch(() => null);
    if (run !== this.run || this.isDisposed) return false;
    const complete = () => {
      this.stop();
      this.completed.emit();
    };
    if (address === null || hearing.isCalling) {
      complete();
      return false;
    }
    const end = playSound(address, complete);
    const leave = hearing.play(hearing.here, isHeard => isHeard || complete());
    // Nobody touches a phone while she listens, and one that locks itself falls silent.
    const letSleep = keepAwake();
    this.silence = () => {
      end();
      leave();
      letSleep();
    };
    return true;
  }

  stop() {
    this.run++;
    this.silence?.();
    this.silence = null;
  }

  dispose() {
    this.isDisposed = true;
    this.stop();
    this.completed.clear();
  }
}
