interface Options {
  /** True also ignores all presses after a success, for example while the page is closing. */
  shutAfterSuccess?: boolean;
}

/**
 * Prevents duplicate requests: ignores further presses while the work of the first one is running. Buttons do so
 * themselves if their `onTap` returns a promise; use this class for work that several buttons, or none, can start.
 */
export class OnePress {
  private readonly running = new Set<unknown>();

  constructor(private readonly options: Options = {}) {}

  /** Whether presses are ignored, because the work is running or has succeeded with `shutAfterSuccess`. */
  isTaken(button?: unknown) {
    return this.running.has(button);
  }

  /**
   * Returns null for an ignored press. `button` is an id for buttons that may work at the same time. Any truthy result
   * of `work` counts as a success.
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
