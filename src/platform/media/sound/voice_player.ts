import { Emitter } from '../../emitter';
import { files } from '../../storage/files';
import { playSound } from './play_sound';

/** Plays one voice file at a time. */
export class VoicePlayer {
  /** The voice has come to its end, or has turned out to be none. Not after `stop`. */
  readonly completed = new Emitter();

  private run = 0;
  private silence: (() => void) | null = null;
  private isDisposed = false;

  /** False when the file is missing, or when a stop or another voice has come between. */
  async play(path: string): Promise<boolean> {
    this.stop();
    const { run } = this;
    const address = await files.addressOf(path).catch(() => null);
    if (run !== this.run || this.isDisposed) return false;
    const complete = () => {
      this.stop();
      this.completed.emit();
    };
    if (address === null) complete();
    else this.silence = playSound(address, complete);
    return address !== null;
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
