import { keyValue } from '@/platform/storage/key_value';
import { LogUtil } from '@/platform/log_util';

import type { ViewStateModel } from './view_state_model';

/** A view model whose data can be kept as a text. */
export interface CacheableModel extends ViewStateModel {
  cacheData(): string;
  deliverCacheData(text: string): void;
}

/** Keeps what a view model has loaded first, and shows it when a later load fails. */
export class CacheSingleDataBinding {
  private readonly store = keyValue.openCache();

  /** `key` names the model's data for good; later versions of the app read it. */
  constructor(
    private readonly model: CacheableModel,
    private readonly key: string,
  ) {}

  /** `owner` is the id of the user whom the data were loaded for; null for a visitor. */
  cacheFirstLoadData(owner: number | null = null) {
    this.store.set(this.key, [String(owner), this.model.cacheData()]);
  }

  /** What was kept for somebody else is dropped. */
  showCacheData(owner: number | null = null) {
    const kept = this.store.get(this.key);
    const text = Array.isArray(kept) && kept[0] === String(owner) && kept[1];
    if (!text) {
      this.store.remove(this.key);
      return this.model.setEmpty();
    }
    try {
      this.model.deliverCacheData(text);
    } catch (error) {
      LogUtil.e(error);
      this.model.setEmpty();
    }
  }
}
