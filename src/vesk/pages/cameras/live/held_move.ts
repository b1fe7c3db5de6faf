import { LogUtil } from '@/platform/log_util';

/** A movement that lasts while a button is held. Each start gets exactly one stop, sent after the start succeeded. */
export class HeldMove {
  private isHeld = false;
  private state: 'idle' | 'starting' | 'moving' = 'idle';

  constructor(
    private readonly onMoveStart: () => Promise<unknown>,
    private readonly onMoveStop: () => Promise<unknown>,
  ) {}

  /** Starts the movement. If an earlier start is still pending, uses that one instead of sending another. */
  async press() {
    this.isHeld = true;
    if (this.state !== 'idle') return;
    this.state = 'starting';
    try {
      await this.onMoveStart();
      this.state = 'moving';
      if (!this.isHeld) this.release();
    } catch (error) {
      LogUtil.v(`move: ${String(error)}`);
      this.state = 'idle';
    }
  }

  /** Stops the movement. Idempotent. */
  release() {
    this.isHeld = false;
    if (this.state !== 'moving') return;
    this.state = 'idle';
    this.onMoveStop().catch(error => LogUtil.v(`move: ${String(error)}`));
  }
}
