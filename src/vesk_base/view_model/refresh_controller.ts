import { ChangeNotifier } from '@/platform/emitter';

export type RefreshStatus = 'idle' | 'canRefresh' | 'refreshing' | 'completed' | 'failed';
export type LoadStatus = 'idle' | 'canLoading' | 'loading' | 'noMore' | 'failed';

/**
 * Connects a list view with its view model. The view sets the statuses while the user pulls. When a status becomes
 * `refreshing` or `loading`, also from code, the view calls the model, which reports the result here.
 */
export class RefreshController extends ChangeNotifier {
  #refreshStatus: RefreshStatus = 'idle';
  #loadStatus: LoadStatus = 'idle';
  #disposed = false;

  get refreshStatus() {
    return this.#refreshStatus;
  }

  set refreshStatus(status: RefreshStatus) {
    if (this.#disposed || status === this.#refreshStatus) return;
    this.#refreshStatus = status;
    this.notifyListeners();
  }

  get loadStatus() {
    return this.#loadStatus;
  }

  set loadStatus(status: LoadStatus) {
    if (this.#disposed || status === this.#loadStatus) return;
    this.#loadStatus = status;
    this.notifyListeners();
  }

  /** Ends the header's spinner. Does nothing if the list was loaded without a pull: the header then has no spinner. */
  refreshCompleted() {
    if (this.refreshStatus === 'refreshing') this.refreshStatus = 'completed';
  }

  refreshFailed() {
    if (this.refreshStatus === 'refreshing') this.refreshStatus = 'failed';
  }

  /** Ends the footer's spinner. After the last page call `loadNoData` instead. */
  loadComplete() {
    this.loadStatus = 'idle';
  }

  loadNoData() {
    this.loadStatus = 'noMore';
  }

  loadFailed() {
    this.loadStatus = 'failed';
  }

  /** Allows a list that had reached its end to load more again. */
  resetNoData() {
    if (this.loadStatus === 'noMore') this.loadStatus = 'idle';
  }

  /** Refreshes as if the user had pulled. */
  requestRefresh() {
    this.refreshStatus = 'refreshing';
  }

  requestLoading() {
    this.loadStatus = 'loading';
  }

  override dispose() {
    this.#disposed = true;
    super.dispose();
  }
}
