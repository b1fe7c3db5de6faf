import { appLife } from '@/platform/app/app_life';
import type { Unsubscribe } from '@/platform/emitter';
import { LogUtil } from '@/platform/log_util';

import { LruList } from './lru_list';
import { VisibilityInfo } from './visibility_info';

/** A view whose impression is waited for. */
export interface Exposable {
  key: string;
  measure(): VisibilityInfo;
  onExposure(info: VisibilityInfo): void;
}

/**
 * Measures the views on the screen at intervals and reports each one that has been half visible for long enough,
 * once. No timer runs while all of them have been reported.
 */
export class ExposureDetectorController {
  static readonly instance = new ExposureDetectorController();

  /** Milliseconds between two looks. */
  updateInterval = 200;
  /** How many milliseconds a view has to be seen; holds for all views of the app. */
  exposureTime = 500;

  private readonly exposedKeys = new LruList();
  private readonly views = new Set<Exposable>();
  private readonly seenSince = new Map<string, number>();
  private timer?: ReturnType<typeof setTimeout>;

  filterKeysContains(key: string) {
    return this.exposedKeys.contains(key);
  }

  /** Counts a view as reported. */
  forget(key: string) {
    this.exposedKeys.add(key);
    this.schedule();
  }

  watch(view: Exposable): Unsubscribe {
    this.views.add(view);
    this.schedule();
    return () => this.views.delete(view);
  }

  /** The views still to be reported. Where two have one key, the later one stands for both. */
  private waitingViews() {
    const waiting = new Map<string, Exposable>();
    for (const view of this.views) if (!this.filterKeysContains(view.key)) waiting.set(view.key, view);
    return waiting;
  }

  private schedule() {
    if (this.timer !== undefined || !this.waitingViews().size) return;
    this.timer = setTimeout(() => {
      this.timer = undefined;
      this.look();
      this.schedule();
    }, this.updateInterval);
  }

  private look() {
    const now = Date.now();
    const isOnScreen = appLife.state === 'resumed';
    const waiting = this.waitingViews();
    for (const [key, view] of waiting) {
      const info = view.measure();
      const since = this.seenSince.get(key);
      if (!isOnScreen || info.visibleFraction < 0.5) waiting.delete(key);
      else if (since === undefined) this.seenSince.set(key, now);
      else if (now - since > this.exposureTime) {
        waiting.delete(key);
        this.report(view, info);
      }
    }
    // Whatever was hidden in between starts afresh.
    for (const key of this.seenSince.keys()) if (!waiting.has(key)) this.seenSince.delete(key);
  }

  private report(view: Exposable, info: VisibilityInfo) {
    try {
      view.onExposure(info);
    } catch (error) {
      LogUtil.e(error instanceof Error ? (error.stack ?? error) : error);
    }
    this.forget(view.key);
  }
}
