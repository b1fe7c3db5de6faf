import { appLife } from '@/platform/app/app_life';
import { LogUtil } from '@/platform/log_util';
import { keyValue } from '@/platform/storage/key_value';

import type { ViewStateModel } from './view_state_model';

/** A view model whose data can be kept as a text. */
export interface CacheableModel extends ViewStateModel {
  cacheData(): string;
  deliverCacheData(text: string): void;
}

/** Pictures and files keep their indexes in the same store. */
const PREFIX = 'model/';

/** Milliseconds in which data that cannot be drawn have ended their page, or the app. */
const TRIAL_TIME = 2000;

/** Keeps what a view model has loaded first, and shows it when a later load fails. */
export class CacheSingleDataBinding {
  private readonly store = keyValue.openCache();
  private readonly key: string;
  /** Stands in the store while nobody knows whether the page outlives what has been kept. */
  private readonly trialKey: string;
  private isOnTrial = false;

  /** `key` names the model's data for good; later versions of the app read it. */
  constructor(
    private readonly model: CacheableModel,
    key: string,
  ) {
    this.key = PREFIX + key;
    this.trialKey = `${this.key}/trial`;
  }

  /** For the log-out: what the models have kept was loaded for the user who goes. */
  static dropAll() {
    const store = keyValue.openCache();
    for (const key of store.keys()) if (key.startsWith(PREFIX)) store.remove(key);
  }

  /** `owner` is the id of the user whom the data were loaded for; null for a visitor. */
  cacheFirstLoadData(owner: number | null = null) {
    this.store.set(this.key, [String(owner), this.model.cacheData()]);
  }

  /** What was kept for somebody else is dropped, and what the last page did not outlive: no start would get past it. */
  showCacheData(owner: number | null = null) {
    const hasFailed = !this.isOnTrial && this.store.get(this.trialKey) === true;
    const kept = hasFailed ? null : this.store.get(this.key);
    const text = Array.isArray(kept) && kept[0] === String(owner) && kept[1];
    if (!text) {
      for (const it of [this.key, this.trialKey]) this.store.remove(it);
      return this.model.setEmpty();
    }
    this.beginTrial();
    try {
      this.model.deliverCacheData(text);
    } catch (error) {
      LogUtil.e(error);
      this.model.setEmpty();
    }
  }

  private beginTrial() {
    if (this.isOnTrial) return;
    this.isOnTrial = true;
    this.store.set(this.trialKey, true);
    const end = () => {
      clearTimeout(timer);
      stopListening();
      this.isOnTrial = false;
      if (!this.model.disposed) this.store.remove(this.trialKey);
    };
    const timer = setTimeout(end, TRIAL_TIME);
    // Timers stand still behind other apps, and the system may end this one there.
    const stopListening = appLife.listen(state => state === 'paused' && end());
  }
}
