import { giveTime } from '@/platform/within';

import { HttpErrorType } from './response';

export type Phase = HttpErrorType.connectTimeout | HttpErrorType.sendTimeout | HttpErrorType.receiveTimeout;

/** A phone has only so many requests to one host under way. Those behind them wait in its system, unheard. */
const LANES = 4;
/** So many bytes a system takes at once although none has left yet, and so many leave in a second at worst. */
const TAKEN_AHEAD = 1 << 20;
const SLOWEST = 25_000;

const hosts = new Map<string, Patience[]>();

/**
 * The platform knows one time-out for a whole request, too short for a video and too long for a dead connection.
 * This one starts anew with each sign of life and tells how far the request had come. A request without a body
 * shows the first sign when the reply begins, so until then it counts as connecting.
 */
export class Patience {
  expired: Phase | null = null;
  private isHeard = false;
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

  /** So much of the body has gone out, as far as the system tells. */
  readonly sent = ({ progress = 0, loaded = 0 }) => {
    const isWhole = progress >= 1;
    const rest = (Math.min(loaded, TAKEN_AHEAD) / SLOWEST) * 1000;
    this.hear(isWhole ? HttpErrorType.receiveTimeout : HttpErrorType.sendTimeout, rest);
  };

  readonly received = () => this.hear(HttpErrorType.receiveTimeout);

  end() {
    this.cancelled?.removeEventListener('abort', this.abort);
    // Late signs of life must not start the timer again.
    this.abort();
    this.stopWaiting();
    const others = this.sameHost.filter(it => it !== this);
    if (others.length) hosts.set(this.host, others);
    else hosts.delete(this.host);
  }

  private get sameHost() {
    return hosts.get(this.host) ?? [];
  }

  private hear(phase: Phase, rest?: number) {
    this.isHeard = true;
    this.wait(phase, rest);
    for (const it of this.sameHost.slice(LANES)) if (!it.isHeard) it.wait(HttpErrorType.connectTimeout);
  }

  private wait(phase: Phase, rest = 0) {
    this.stopWaiting();
    if (this.signal.aborted) return;
    this.stopWaiting = giveTime(this.timeouts[phase] + rest, () => {
      this.expired = phase;
      this.abort();
    });
  }
}
