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

  cacheFirstLoadData() {
    this.store.set(this.key, this.model.cacheData());
  }

  showCacheData() {
    const text = this.store.get(this.key);
    if (!text) return this.model.setEmpty();
    try {
      this.model.deliverCacheData(String(text));
    } catch (error) {
      LogUtil.e(error);
      this.model.setEmpty();
    }
  }
}
