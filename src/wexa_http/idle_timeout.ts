import { startTimeout } from '@/platform/with_timeout';

import { HttpErrorType } from './response';

export type Phase = HttpErrorType.connectTimeout | HttpErrorType.sendTimeout | HttpErrorType.receiveTimeout;

/** Phones run only this many requests to one host at once. The system queues the others, without any event. */
const PARALLEL_REQUESTS = 4;
/** Bytes that the system may report as sent while they are still in its buffer. */
const BUFFERED_BYTES = 1 << 20;
/** The speed of a slow network, in bytes per second. */
const SLOW_RATE = 25_000;

const hosts = new Map<string, IdleTimeout[]>();

/**
 * A request's timeout, which restarts with each progress event. React Native has only one for the whole request: too
 * short for a video upload, too long for a dead connection. `expired` is the phase in which the request got stuck. A
 * request without a body counts as connecting until its reply begins.
 */
export class IdleTimeout {
  expired: Phase | null = null;
  private hasProgress = false;
  private readonly host: string;
  private readonly controller = new AbortController();
  private stopWaiting = () => {};
  private readonly abort = () => this.controller.abort();

  constructor(
    url: string,
    private readonly timeouts: Record<Phase, number>,
    private readonly cancelled?: AbortSignal,
  ) {
    cancelled?.addEventListener('abort', this.abort);
    if (cancelled?.aborted) this.abort();
    this.host = /^\w+:\/\/[^/]*/.exec(url)?.[0] ?? '';
    hosts.set(this.host, [...this.sameHost, this]);
    this.wait(HttpErrorType.connectTimeout);
  }

  get signal() {
    return this.controller.signal;
  }

  /** Progress of the upload. Bytes that may still be buffered get extra time. */
  readonly sent = ({ progress = 0, loaded = 0 }) => {
    const isWhole = progress >= 1;
    const extraTime = (Math.min(loaded, BUFFERED_BYTES) / SLOW_RATE) * 1000;
    this.onProgress(isWhole ? HttpErrorType.receiveTimeout : HttpErrorType.sendTimeout, extraTime);
  };

  readonly received = () => this.onProgress(HttpErrorType.receiveTimeout);

  end() {
    this.cancelled?.removeEventListener('abort', this.abort);
    // Late progress events must not restart the timer.
    this.abort();
    this.stopWaiting();
    const others = this.sameHost.filter(it => it !== this);
    if (others.length) hosts.set(this.host, others);
    else hosts.delete(this.host);
  }

  private get sameHost() {
    return hosts.get(this.host) ?? [];
  }

  private onProgress(phase: Phase, extraTime?: number) {
    this.hasProgress = true;
    this.wait(phase, extraTime);
    // Requests that may still be queued get their full time again.
    for (const it of this.sameHost.slice(PARALLEL_REQUESTS))
      if (!it.hasProgress) it.wait(HttpErrorType.connectTimeout);
  }

  private wait(phase: Phase, extraTime = 0) {
    this.stopWaiting();
    if (this.signal.aborted) return;
    this.stopWaiting = startTimeout(this.timeouts[phase] + extraTime, () => {
      this.expired = phase;
      this.abort();
    });
  }
}
