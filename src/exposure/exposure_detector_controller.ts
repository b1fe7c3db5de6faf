import { appLife } from '@/platform/app/app_life';
import type { Unsubscribe } from '@/platform/emitter';
import { LogUtil } from '@/platform/log_util';

import { LruList } from './lru_list';
import { VisibilityInfo } from './visibility_info';

/** A view that reports an impression once the user has seen it. */
interface Exposable {
  readonly key: string;
  /** Null while its page or tab is hidden. */
  measure(): VisibilityInfo | null;
  onExposure(info: VisibilityInfo): void;
}

/**
 * Tracks impressions: measures the views at intervals, and reports each one once after it has been at least half
 * visible for `exposureTime`. The timer runs only while a view moves or is being timed; `measureAgain` restarts it.
 */
export class ExposureDetectorController {
  static readonly instance = new ExposureDetectorController();

  /** Milliseconds between two measurements. */
  updateInterval = 200;
  /** How many milliseconds a view must stay visible; applies to all views of the app. */
  exposureTime = 500;

  private readonly exposedKeys = new LruList();
  private readonly views = new Set<Exposable>();
  private readonly seenSince = new Map<string, number>();
  /** The views' positions at the last measurement. */
  private places = '';
  private timer?: ReturnType<typeof setTimeout>;
  private stopHearing?: Unsubscribe;

  filterKeysContains(key: string) {
    return this.exposedKeys.contains(key);
  }

  /** Marks a view as reported: views with this key are ignored until it drops out of the list of recent keys. */
  markExposed(key: string) {
    this.exposedKeys.add(key);
    this.measureAgain();
  }

  watch(view: Exposable): Unsubscribe {
    if (!this.views.size) this.stopHearing = appLife.listen(() => this.measureAgain());
    this.views.add(view);
    this.measureAgain();
    return () => {
      if (this.views.delete(view) && !this.views.size) this.stopHearing?.();
    };
  }

  /** Call this when a view may have become visible: the timer stops while no view moves. */
  measureAgain() {
    if (this.timer !== undefined || !this.waitingViews().size) return;
    this.timer = setTimeout(() => {
      this.timer = undefined;
      const hasMoved = this.look();
      if (hasMoved || this.seenSince.size) this.measureAgain();
    }, this.updateInterval);
  }

  /** The views not reported yet. Of several views with the same key only the last one counts. */
  private waitingViews() {
    const waiting = new Map<string, Exposable>();
    for (const view of this.views) if (!this.filterKeysContains(view.key)) waiting.set(view.key, view);
    return waiting;
  }

  /** Measures all views once. True when one has moved since the last measurement. */
  private look(): boolean {
    const now = Date.now();
    const isOnScreen = appLife.state === 'resumed';
    const waiting = this.waitingViews();
    let places = '';
    for (const [key, view] of waiting) {
      const info = isOnScreen ? view.measure() : null;
      if (info) places += `${info.bounds.left} ${info.bounds.top};`;
      const since = this.seenSince.get(key);
      if (!info || info.visibleFraction < 0.5) waiting.delete(key);
      else if (since === undefined) this.seenSince.set(key, now);
      else if (now - since > this.exposureTime) {
        waiting.delete(key);
        this.report(view, info);
      }
    }
    // A view that was hidden in between has to be visible for the full time again.
    for (const key of this.seenSince.keys()) if (!waiting.has(key)) this.seenSince.delete(key);
    const hasMoved = places !== this.places;
    this.places = places;
    return hasMoved;
  }

  private report(view: Exposable, info: VisibilityInfo) {
    try {
      view.onExposure(info);
    } catch (error) {
      LogUtil.e(error instanceof Error ? (error.stack ?? error) : error);
    }
    this.markExposed(view.key);
  }
}

/** To be called when detectors move without a render, such as in the `onScroll` of a list without `SmartRefresher`. */
export const measureAgain = () => ExposureDetectorController.instance.measureAgain();
