import { connectivity } from '@/platform/device/connectivity';
import { LogUtil } from '@/platform/log_util';
import { within } from '@/platform/within';
import { HttpClient } from '@/wexa_http/http_client';

import { VeskBase } from '../vesk_base';

export enum NetStatus {
  NetEnable = 'NetStatus.NetEnable',
  NetDisable = 'NetStatus.NetDisable',
}

interface INetStatusListener {
  netStatusCallback(status: NetStatus): void;
}

/** Milliseconds that the server has for its answer. */
const PATIENCE = 10_000;

/** Tells its listener at intervals whether the platform can be reached, also when nothing has changed. */
export class NetStatusWatcher {
  private static readonly instance = new NetStatusWatcher();
  static getInstance = () => NetStatusWatcher.instance;

  private listener?: INetStatusListener;
  private requestInterval = 15;
  private timer?: ReturnType<typeof setInterval>;
  private changedAt = 0;
  private reachedAt = -Infinity;

  /** There is one listener; a new one takes its place. */
  addNetStatusListener(listener: INetStatusListener) {
    this.listener = listener;
  }

  /** Comes before the start. */
  setRequestInterval(seconds: number) {
    this.requestInterval = seconds;
  }

  /** Starts the watch; the first report comes after one interval. */
  initNetObserver() {
    if (this.timer) return;
    this.timer = setInterval(() => void this.probe(), this.requestInterval * 1000);
    connectivity.listen(() => (this.changedAt = Date.now()));
  }

  /**
   * Asks only when a request was left without an answer, or the phone has changed its connection. Each question keeps the
   * phone's radio awake for some ten seconds, while its user may just read.
   */
  private async probe() {
    const isInDoubt =
      Math.max(HttpClient.askedAt, this.changedAt) > Math.max(HttpClient.answeredAt, this.reachedAt);
    const status = await (isInDoubt ? reachPlatform() : Promise.resolve()).then(
      () => NetStatus.NetEnable,
      () => NetStatus.NetDisable,
    );
    if (isInDoubt && status === NetStatus.NetEnable) this.reachedAt = Date.now();
    LogUtil.v(`NetStatusWatcher——${status === NetStatus.NetEnable ? '网络正常' : '网络不可用'}`);
    this.listener?.netStatusCallback(status);
  }
}

/**
 * Fails when nobody answers; any answer will do. What gets none must not keep the next one waiting: a phone asks one
 * host few things at a time.
 */
export async function reachPlatform() {
  const controller = new AbortController();
  const { signal } = controller;
  const address = new URL('/', VeskBase.servers.platformUrl);
  await within(PATIENCE, fetch(address, { method: 'HEAD', mode: 'no-cors', signal })).finally(() =>
    controller.abort(),
  );
}
