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

/** Holds the state of a page and re-renders the page when it changes. */
export abstract class ViewStateModel extends ChangeNotifier {
  viewState = ViewState.idle;
  errorMessage: string | null = null;

  /** Incremented by each change that re-renders the page. */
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

  /** With `refreshVM` false the listeners are called, but the page is not re-rendered. */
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

  /** Returns true when the device is offline. */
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

  /** Listens to an event of the app until this model is disposed. */
  protected on<E extends object>(type: EventClass<E>, handle: (event: E) => unknown) {
    if (!this.disposed) this.subscriptions.on(type, handle);
  }

  /** Registers a clean-up function for `dispose`; called at once if the model is disposed already. */
  protected addStop(stop: Unsubscribe) {
    if (this.disposed) stop();
    else this.subscriptions.add(stop);
  }

  /** Calls an endpoint and shows a toast when it fails. `dispose` cancels the call. */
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
   * Calls an endpoint to load data. Throws on a failure, so that it is not mistaken for an empty result; the page then
   * shows the error view with a retry button.
   */
  protected async answerOf<D, P extends object>(
    api: Api<D, P>,
    ...rest: AskWith<NoInfer<P>>
  ): Promise<D | null> {
    const { success, message, result } = await this.ask(api, ...rest);
    if (!success) throw new Error(message);
    return result;
  }

  /** Shows the error view with its retry button after a failed load, unless the page shows content already. */
  protected endBusyWithError() {
    if (this.busy) this.setError('');
  }

  protected logFailure(step: string, error: unknown) {
    LogUtil.e(`${step} error: ${String(error)}`);
    LogUtil.e(`${step} error stack: ${error instanceof Error ? error.stack : null}`);
  }
}
