import { appLife } from '@/platform/app/app_life';
import type { Unsubscribe } from '@/platform/emitter';
import { LogUtil } from '@/platform/log_util';

import { LruList } from './lru_list';
import { VisibilityInfo } from './visibility_info';

/** A view whose impression is waited for. */
interface Exposable {
  readonly key: string;
  /** Null while its page or tab is hidden. */
  measure(): VisibilityInfo | null;
  onExposure(info: VisibilityInfo): void;
}

/**
 * Measures the views on the screen at intervals and reports each one that has been half visible for long enough,
 * once. The timer runs only while a view moves or is being timed; `lookAgain` starts it anew.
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
  /** Where the views stood at the last look. */
  private places = '';
  private timer?: ReturnType<typeof setTimeout>;
  private stopHearing?: Unsubscribe;

  filterKeysContains(key: string) {
    return this.exposedKeys.contains(key);
  }

  /** Counts a view as reported. */
  forget(key: string) {
    this.exposedKeys.add(key);
    this.lookAgain();
  }

  watch(view: Exposable): Unsubscribe {
    if (!this.views.size) this.stopHearing = appLife.listen(() => this.lookAgain());
    this.views.add(view);
    this.lookAgain();
    return () => {
      if (this.views.delete(view) && !this.views.size) this.stopHearing?.();
    };
  }

  /** Something may have come into sight. */
  lookAgain() {
    if (this.timer !== undefined || !this.waitingViews().size) return;
    this.timer = setTimeout(() => {
      this.timer = undefined;
      const hasMoved = this.look();
      if (hasMoved || this.seenSince.size) this.lookAgain();
    }, this.updateInterval);
  }

  /** The views still to be reported. Where two have one key, the later one stands for both. */
  private waitingViews() {
    const waiting = new Map<string, Exposable>();
    for (const view of this.views) if (!this.filterKeysContains(view.key)) waiting.set(view.key, view);
    return waiting;
  }

  /** True when a view has moved since the last look. */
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
    // Whatever was hidden in between starts afresh.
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
    this.forget(view.key);
  }
}

/** For whatever moves detectors without drawing them anew, such as the `onScroll` of a list that is no `SmartRefresher`. */
export const lookAgain = () => ExposureDetectorController.instance.lookAgain();
