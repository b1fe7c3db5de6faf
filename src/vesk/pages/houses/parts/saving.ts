import { VeskApplication } from '@/vesk_base/vesk_application';
import type { BaseState } from '@/vesk_base/widgets/base_state';
import { PopType } from '@/vesk_base/widgets/loading/loading_progress';
import { openLoading } from '@/vesk_base/widgets/loading/open_loading';

const stack = VeskApplication.routeObserver;

/** The saves of one page: one at a time, each under the loading overlay. */
export class Saving {
  private isRunning = false;

  constructor(private readonly page: Pick<BaseState, 'route'>) {}

  /** False once the user has left the page, even while it still slides away. */
  get isPageOpen() {
    return !!this.page.route && stack.isOpen(this.page.route);
  }

  /**
   * Answers the outcome when the request has ended and the overlay is gone; a step back only hides the overlay.
   * Answers null for a press that starts nothing and, unless `waitsOn`, when the overlay's time has run out.
   */
  async run<T>(request: () => Promise<T>, { waitsOn = false } = {}): Promise<T | null> {
    // The second tap of a quick pair may come when the first one has already led away.
    if (this.isRunning || !this.isPageOpen || stack.isCovered(this.page.route!)) return null;
    this.isRunning = true;
    const loading = openLoading();
    try {
      const outcome = await request().finally(loading.close);
      return (await loading.closed) === PopType.byTimeOut && !waitsOn ? null : outcome;
    } finally {
      this.isRunning = false;
    }
  }
}
