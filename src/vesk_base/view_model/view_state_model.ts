import { connectivity } from '@/platform/connectivity';
import { ChangeNotifier } from '@/platform/emitter';
import { LogUtil } from '@/platform/log_util';

export enum ViewState {
  idle = 'ViewState.idle',
  busy = 'ViewState.busy',
  empty = 'ViewState.empty',
  error = 'ViewState.error',
  noNet = 'ViewState.noNet',
}

/** Keeps what a page shows and tells it when to draw anew. */
export abstract class ViewStateModel extends ChangeNotifier {
  viewState = ViewState.idle;
  errorMessage: string | null = null;

  /** Raised by each change that the page has to draw. */
  refreshCount = -1;
  protected disposed = false;

  get idle() {
    return this.viewState === ViewState.idle;
  }
  get busy() {
    return this.viewState === ViewState.busy;
  }
  get empty() {
    return this.viewState === ViewState.empty;
  }
  get error() {
    return this.viewState === ViewState.error;
  }
  get noNet() {
    return this.viewState === ViewState.noNet;
  }

  /** With `refreshVM` false the listeners hear of it, but the page is not drawn anew. */
  override notifyListeners({ refreshVM = true } = {}) {
    if (this.disposed) return;
    if (refreshVM) this.refreshCount++;
    super.notifyListeners();
  }

  setViewState(state: ViewState, { updateUI = true } = {}) {
    this.viewState = state;
    if (updateUI) this.notifyListeners();
  }

  setIdle(options?: { updateUI?: boolean }) {
    this.errorMessage = null;
    this.setViewState(ViewState.idle, options);
  }

  setEmpty(options?: { updateUI?: boolean }) {
    this.errorMessage = null;
    this.setViewState(ViewState.empty, options);
  }

  setBusy() {
    this.errorMessage = null;
    this.setViewState(ViewState.busy);
  }

  setNoNet() {
    this.errorMessage = null;
    this.setViewState(ViewState.noNet);
  }

  setError(message: string) {
    this.errorMessage = message;
    this.setViewState(ViewState.error);
  }

  /** True when there is no connection at all. */
  async checkNet(): Promise<boolean> {
    LogUtil.v('检查网络');
    return (await connectivity.current()) === 'none';
  }

  override dispose() {
    this.disposed = true;
    super.dispose();
  }

  override toString() {
    return `BaseModel{_viewState: ${this.viewState}, _errorMessage: ${this.errorMessage}}`;
  }

  /** A load that fails while the page shows nothing else leads to the view with another try. */
  protected endBusyWithError() {
    if (this.busy) this.setError('');
  }

  protected logFailure(step: string, error: unknown) {
    LogUtil.e(`${step} error: ${String(error)}`);
    LogUtil.e(`${step} error stack: ${error instanceof Error ? error.stack : null}`);
  }
}
