import { ChangeNotifier } from '@/platform/emitter';

export type RefreshStatus = 'idle' | 'canRefresh' | 'refreshing' | 'completed' | 'failed';
export type LoadStatus = 'idle' | 'canLoading' | 'loading' | 'noMore' | 'failed';

/**
 * Stands between a list view and its view model. The view sets the statuses that the finger leads to; when one
 * becomes `refreshing` or `loading`, whoever caused it, the view calls the model, and the model reports the end.
 * Reports after `dispose` are ignored.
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

  /** A load that nobody pulled for, such as the first one, has no header to end. */
  refreshCompleted() {
    if (this.refreshStatus === 'refreshing') this.refreshStatus = 'completed';
  }

  refreshFailed() {
    if (this.refreshStatus === 'refreshing') this.refreshStatus = 'failed';
  }

  /** More pages may follow. */
  loadComplete() {
    this.loadStatus = 'idle';
  }

  loadNoData() {
    this.loadStatus = 'noMore';
  }

  loadFailed() {
    this.loadStatus = 'failed';
  }

  /** Lets a list that had come to its end load again. */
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
