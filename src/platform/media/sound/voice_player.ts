import { keepAwake } from '../../device/keep_awake';
import { Emitter } from '../../emitter';
import { files } from '../../storage/files';
import { hearing } from './hearing';
import { playSound } from './play_sound';

/** Plays one voice message at a time, until the user leaves the page on which it started. */
export class VoicePlayer {
  /** Fires when a message has ended or cannot be played, but not after `stop`. */
  readonly completed = new Emitter();

  private run = 0;
  private silence: (() => void) | null = null;
  private isDisposed = false;

  /**
   * Resolves to false if the file is missing, if a call is active, or if `stop` or another `play` was called meanwhile.
   */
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
    // The user does not touch the screen while listening. Without this it would lock, and the sound would stop.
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
