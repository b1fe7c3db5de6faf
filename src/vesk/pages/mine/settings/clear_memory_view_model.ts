import { CacheUtil } from '@/vesk_base/file/cache_util';
import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';

export class ClearMemoryViewModel extends ViewStateModel {
  /** Empty until the first measurement. */
  cacheSizeText = '';
  hasCache = false;

  async getMemorySize() {
    const size = await CacheUtil.getTotalSizeOfFilesInDir();
    this.cacheSizeText = CacheUtil.renderSize(size);
    this.hasCache = size > 0;
    this.notifyListeners();
  }

  /** The file caches need no notification: they create their folders again at the next write. */
  async clear() {
    this.hasCache = false;
    void CacheUtil.clearWebView();
    await CacheUtil.delDir();
  }
}
