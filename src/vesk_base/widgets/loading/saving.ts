import { OnePress } from '../../utils/one_press';
import { VeskApplication } from '../../vesk_application';
import type { BaseState } from '../base_state';
import { PopType } from './loading_progress';
import { openLoading } from './open_loading';

const stack = VeskApplication.routeObserver;

/** The saves of one page: one at a time, each under the loading overlay. */
export class Saving {
  private readonly press = new OnePress();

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
    if (!this.isPageOpen || stack.isCovered(this.page.route!)) return null;
    return this.press.run(async () => {
      const loading = openLoading({ over: this.page.route });
      const outcome = await request().finally(loading.close);
      return (await loading.closed) === PopType.byTimeOut && !waitsOn ? null : outcome;
    });
  }
}
