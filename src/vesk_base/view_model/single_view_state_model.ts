import { ViewStateModel } from './view_state_model';

/** Loads one object. */
export abstract class SingleViewStateModel<T> extends ViewStateModel {
  data: T | null = null;

  /** Counts the loads: an answer that a newer load has overtaken is dropped. */
  private run = 0;

  /** Null when the server says that there is none, which shows the empty state. A failure is thrown. */
  protected abstract loadData(): Promise<T | null>;

  protected onCompleted(_data: T) {}

  /** The first load, also of another try. */
  async initData() {
    this.setBusy();
    if (await this.checkNet()) this.setNoNet();
    else await this.fetchData();
  }

  /**
   * Loads without looking at the network first. What arrives takes the place of any status view; only with `fetch`
   * false may `onCompleted` declare the page empty.
   */
  async fetchData({ fetch = true } = {}) {
    const run = ++this.run;
    try {
      const data = await this.loadData();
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
