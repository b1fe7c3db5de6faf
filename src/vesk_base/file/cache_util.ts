import { LogUtil } from '@/platform/log_util';
import { pause } from '@/platform/pause';
import { files } from '@/platform/storage/files';
import { clearWebCookies } from '@/platform/web/web_cookies';
import { VeskWebviewClear } from '@/vesk_webview_clear/vesk_webview_clear';

const UNITS = ['B', 'K', 'M', 'G'];

let entries = 0;
/** On phones, file access blocks the JavaScript thread: without pauses, thousands of files would freeze the app. */
const takeTurns = () => (++entries % 50 ? null : pause(0));

/** Measures and empties the app's caches. Errors are logged, not thrown. */
export class CacheUtil {
  static async getCacheDir(): Promise<string> {
    await files.makeFolder(files.temporary);
    return files.temporary;
  }

  /** In bytes; a file or folder that cannot be read counts as 0. */
  static async getTotalSizeOfFilesInDir({ file }: { file?: string } = {}): Promise<number> {
    try {
      await takeTurns();
      const path = file ?? (await CacheUtil.getCacheDir());
      const size = await files.size(path);
      if (size !== null) return size;
      let total = 0;
      for (const entry of await files.list(path))
        total += await CacheUtil.getTotalSizeOfFilesInDir({ file: entry });
      return total;
    } catch (error) {
      LogUtil.e(error);
      return 0;
    }
  }

  /** Skips files that cannot be deleted, and the folders that contain them. */
  static async delDir({ file }: { file?: string } = {}): Promise<void> {
    try {
      await takeTurns();
      const path = file ?? (await CacheUtil.getCacheDir());
      if ((await files.size(path)) === null)
        for (const entry of await files.list(path)) await CacheUtil.delDir({ file: entry });
      await files.delete(path);
    } catch (error) {
      LogUtil.e(error);
    }
  }

  static renderSize(value?: number | null): string {
    if (value == null) return '0';
    let unit = 0;
    while (value > 1024 && unit < UNITS.length - 1) {
      value /= 1024;
      unit++;
    }
    return value.toFixed(2) + UNITS[unit];
  }

  /** Deletes the cookies and other data that web pages have stored on the phone. */
  static clearWebView(): Promise<unknown> {
    return Promise.all([clearWebCookies(), VeskWebviewClear.clear()].map(it => it.catch(LogUtil.e)));
  }
}
