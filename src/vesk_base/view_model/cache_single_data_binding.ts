import { appLife } from '@/platform/app/app_life';
import { LogUtil } from '@/platform/log_util';
import { keyValue } from '@/platform/storage/key_value';

import type { ViewStateModel } from './view_state_model';

/** A view model whose data can be converted to a string and back. */
export interface CacheableModel extends ViewStateModel {
  cacheData(): string;
  deliverCacheData(text: string): void;
}

/** Separates these entries from the indexes of pictures and files in the same store. */
const PREFIX = 'model/';

/** Milliseconds that restored data is on trial. If it crashes its page or the app, it does so within this time. */
const TRIAL_TIME = 2000;

/** Caches the first data that a view model has loaded, to show it at the next start until new data arrives. */
export class CacheSingleDataBinding {
  private readonly store = keyValue.openCache();
  private readonly key: string;
  /** Stored while restored data is on trial. If it is still there at the next start, that data has caused a crash. */
  private readonly trialKey: string;
  private isOnTrial = false;

  /** Never change a model's `key`: later versions of the app look up the stored data by it. */
  constructor(
    private readonly model: CacheableModel,
    key: string,
  ) {
    this.key = PREFIX + key;
    this.trialKey = `${this.key}/trial`;
  }

  /** Deletes the cached data of all models at the log-out, since it belongs to the user who logs out. */
  static dropAll() {
    const store = keyValue.openCache();
    for (const key of store.keys()) if (key.startsWith(PREFIX)) store.remove(key);
  }

  /** `owner` is the id of the user for whom the data was loaded; null for a visitor. */
  cacheFirstLoadData(owner: number | null = null) {
    this.store.set(this.key, [String(owner), this.model.cacheData()]);
  }

  /**
   * Shows the cached data. Deletes it instead if it belongs to another user, or if it has crashed the app at the last
   * start, as it would do at each start.
   */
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
    // In the background timers stop and the system may end the app, which would look like a crash.
    const stopListening = appLife.listen(state => state === 'paused' && end());
  }
}
