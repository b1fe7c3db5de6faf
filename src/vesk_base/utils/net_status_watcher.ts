import { connectivity } from '@/platform/device/connectivity';
import { LogUtil } from '@/platform/log_util';
import { withTimeout } from '@/platform/with_timeout';
import { HttpClient } from '@/wexa_http/http_client';

import { VeskBase } from '../vesk_base';

export enum NetStatus {
  NetEnable = 'NetStatus.NetEnable',
  NetDisable = 'NetStatus.NetDisable',
}

interface INetStatusListener {
  netStatusCallback(status: NetStatus): void;
}

/** Timeout of a request to the platform, in milliseconds. */
const TIMEOUT = 10_000;

/** Reports at regular intervals whether the platform can be reached, even if nothing has changed. */
export class NetStatusWatcher {
  private static readonly instance = new NetStatusWatcher();
  static getInstance = () => NetStatusWatcher.instance;

  private listener?: INetStatusListener;
  private requestInterval = 15;
  private timer?: ReturnType<typeof setInterval>;
  private changedAt = 0;
  private reachedAt = -Infinity;

  /** Replaces the listener: there is only one. */
  addNetStatusListener(listener: INetStatusListener) {
    this.listener = listener;
  }

  /** Has an effect only before `initNetObserver`. */
  setRequestInterval(seconds: number) {
    this.requestInterval = seconds;
  }

  /** Starts the reports; the first one comes after one interval. */
  initNetObserver() {
    if (this.timer) return;
    this.timer = setInterval(() => void this.probe(), this.requestInterval * 1000);
    connectivity.listen(() => (this.changedAt = Date.now()));
  }

  /**
   * Sends a request only if another one got no reply, or the phone's connection has changed. To save battery: each
   * request keeps the phone's radio awake for some ten seconds.
   */
  private async probe() {
    const isInDoubt =
      Math.max(HttpClient.lastRequestAt, this.changedAt) > Math.max(HttpClient.lastReplyAt, this.reachedAt);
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
 * Rejects if the platform does not answer; any status counts as an answer. Aborts the request after the timeout, since
 * phones run only a few requests to one host at a time.
 */
export async function reachPlatform() {
  const controller = new AbortController();
  const { signal } = controller;
  const address = new URL('/', VeskBase.servers.platformUrl);
  await withTimeout(TIMEOUT, fetch(address, { method: 'HEAD', mode: 'no-cors', signal })).finally(() =>
    controller.abort(),
  );
}
