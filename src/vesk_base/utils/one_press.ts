interface Options {
  /** What has succeeded is not done again, for instance while its page slides away. */
  shutAfterSuccess?: boolean;
}

/**
 * One press, one request: while the work of a press runs, further ones start nothing. The buttons of the base do so
 * by themselves when their `onTap` answers a promise; this is for what several buttons or no button start.
 */
export class OnePress {
  private readonly running = new Set<unknown>();

  constructor(private readonly options: Options = {}) {}

  /** Work is under way, or has succeeded for good. */
  isTaken(button?: unknown) {
    return this.running.has(button);
  }

  /**
   * Answers null for a press that starts nothing. Buttons that may work side by side name themselves. A success is
   * anything but null, false and the like.
   */
  async run<T>(work: () => T | Promise<T>, button?: unknown): Promise<T | null> {
    if (this.isTaken(button)) return null;
    this.running.add(button);
    let isShut = false;
    try {
      const outcome = await work();
      isShut = !!this.options.shutAfterSuccess && !!outcome;
      return outcome;
    } finally {
      if (!isShut) this.running.delete(button);
    }
  }
}
