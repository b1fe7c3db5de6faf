import { connectivity } from '@/platform/device/connectivity';
import { ChangeNotifier, type Unsubscribe } from '@/platform/emitter';
import type { EventClass } from '@/platform/event_bus';
import { LogUtil } from '@/platform/log_util';
import type { Api } from '@/wexa_http/api';
import type { HttpData } from '@/wexa_http/http_data';

import { ask, type AskWith } from '../api/ask';
import { Subscriptions } from '../utils/subscriptions';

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
  disposed = false;
  private readonly subscriptions = new Subscriptions();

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
    this.subscriptions.end();
    super.dispose();
  }

  override toString() {
    return `BaseModel{_viewState: ${this.viewState}, _errorMessage: ${this.errorMessage}}`;
  }

  /** Hears an event of the app from now until the end. */
  protected on<E extends object>(type: EventClass<E>, handle: (event: E) => unknown) {
    if (!this.disposed) this.subscriptions.on(type, handle);
  }

  /** Something else that ends with this object. */
  protected addStop(stop: Unsubscribe) {
    if (this.disposed) stop();
    else this.subscriptions.add(stop);
  }

  /** Starts an endpoint and tells the user why it fails. The call is cancelled when this model ends. */
  protected async ask<D, P extends object>(
    api: Api<D, P>,
    ...rest: AskWith<NoInfer<P>>
  ): Promise<HttpData<D>> {
    const call = ask(api, ...rest);
    if (this.disposed) api.cancel();
    const forget = this.subscriptions.add(() => api.cancel());
    const reply = await call;
    forget();
    return reply;
  }

  /**
   * What an endpoint answers to a load. A failure is thrown, so that nobody takes it for "there is none"; it leads to
   * the view with another try.
   */
  protected async answerOf<D, P extends object>(
    api: Api<D, P>,
    ...rest: AskWith<NoInfer<P>>
  ): Promise<D | null> {
    const { success, message, result } = await this.ask(api, ...rest);
    if (!success) throw new Error(message);
    return result;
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
