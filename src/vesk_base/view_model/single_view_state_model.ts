import type { AskOptions } from '../api/ask';
import { ViewStateModel } from './view_state_model';

/** Loads one object. */
export abstract class SingleViewStateModel<T> extends ViewStateModel {
  data: T | null = null;

  /** Number of loads so far, to drop the stale reply of an older load. */
  private run = 0;

  /** Returns null if the server has no data, which shows the empty view. Throws on a failure. */
  protected abstract loadData(options?: AskOptions): Promise<T | null>;

  protected onCompleted(_data: T) {}

  /** The first load, and its retries. */
  async initData() {
    this.setBusy();
    if (await this.checkNet()) this.setNoNet();
    else await this.fetchData();
  }

  /**
   * Loads without checking the network first, and then shows the data. Pass `fetch: false` if `onCompleted` may call
   * `setEmpty`: otherwise the data would replace the empty view.
   */
  async fetchData({ fetch = true, ...options }: { fetch?: boolean } & AskOptions = {}) {
    const run = ++this.run;
    try {
      const data = await this.loadData(options);
      if (run !== this.run || this.disposed) return;
      if (data === null) return this.setEmpty();
      this.data = data;
      if (this.empty) this.setIdle({ updateUI: false });
      this.onCompleted(data);
      if (fetch || !this.empty) this.setIdle();
      else this.notifyListeners();
    } catch (error) {
      this.logFailure('SingleViewStateModel fetchData', error);
      if (run === this.run) this.endBusyWithError();
    }
  }
}
