import { LogUtil } from '@/platform/log_util';

/** A move that lasts while a button is held. Each start is followed by one stop, which never overtakes it. */
export class HeldMove {
  private isHeld = false;
  private state: 'idle' | 'starting' | 'moving' = 'idle';

  constructor(
    private readonly onMoveStart: () => Promise<unknown>,
    private readonly onMoveStop: () => Promise<unknown>,
  ) {}

  /** A press that comes while the last start is on its way takes that start over. */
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

  /** May be called at any time, and more than once. */
  release() {
    this.isHeld = false;
    if (this.state !== 'moving') return;
    this.state = 'idle';
    this.onMoveStop().catch(error => LogUtil.v(`move: ${String(error)}`));
  }
}
