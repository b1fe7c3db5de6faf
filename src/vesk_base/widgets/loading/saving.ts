import { OnePress } from '../../utils/one_press';
import { VeskApplication } from '../../vesk_application';
import type { BaseState } from '../base_state';
import { PopType } from './loading_progress';
import { openLoading } from './open_loading';

const stack = VeskApplication.routeObserver;

/** Runs the save requests of a page, one at a time, with a loading overlay. */
export class Saving {
  private readonly press = new OnePress();

  constructor(private readonly page: Pick<BaseState, 'route'>) {}

  /** False as soon as the page closes, even while its closing animation runs. */
  get isPageOpen() {
    return !!this.page.route && stack.isOpen(this.page.route);
  }

  /**
   * Returns the result of the request, also if the user has hidden the overlay with the back button. Returns null if
   * the press is ignored or, unless `waitsOn` is set, if the overlay has timed out.
   */
  async run<T>(request: () => Promise<T>, { waitsOn = false } = {}): Promise<T | null> {
    // The second tap of a double tap may arrive after the first one has already opened another page.
    if (!this.isPageOpen || stack.isCovered(this.page.route!)) return null;
    return this.press.run(async () => {
      const loading = openLoading({ over: this.page.route });
      const outcome = await request().finally(loading.close);
      return (await loading.closed) === PopType.byTimeOut && !waitsOn ? null : outcome;
    });
  }
}
