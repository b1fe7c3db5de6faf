import { CacheUtil } from '@/vesk_base/file/cache_util';
import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';

export class ClearMemoryViewModel extends ViewStateModel {
  /** The size of all caches; empty until it has been measured. */
  cacheSizeText = '';
  hasCache = false;

  async getMemorySize() {
    const size = await CacheUtil.getTotalSizeOfFilesInDir();
    this.cacheSizeText = CacheUtil.renderSize(size);
    this.hasCache = size > 0;
    this.notifyListeners();
  }

  /** Deletes all cached files. The caches create their folders again at the next write. */
  async clear() {
    this.hasCache = false;
    void CacheUtil.clearWebView();
    await CacheUtil.delDir();
  }
}
