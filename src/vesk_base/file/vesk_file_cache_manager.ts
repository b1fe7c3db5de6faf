import { LogUtil } from '@/platform/log_util';
import { files } from '@/platform/storage/files';

import { FileIndex } from './file_index';
import { VeskFileSystem } from './vesk_file_system';
import { type CachedFile, type FileEvent, VeskWebHelper } from './vesk_web_helper';

/** Caches downloaded files on the disk. */
class VeskFileCacheManager {
  readonly fileSystem: VeskFileSystem;
  private readonly index: FileIndex;
  private readonly webHelper: VeskWebHelper;

  constructor(name: string, root: 'temporary' | 'documents') {
    this.fileSystem = new VeskFileSystem(name, root);
    this.index = new FileIndex(name);
    this.webHelper = new VeskWebHelper(this.index, this.fileSystem);
  }

  /** Call this when a user's files are deleted. Clears the index too, since the files' names are personal data. */
  forgetFiles() {
    this.index.clear();
  }

  async getFileFromCache(key: string): Promise<CachedFile | null> {
    const record = this.index.get(key);
    if (!record) return null;
    const path = this.fileSystem.createFile(record.relativePath);
    return (await files.size(path)) === null ? null : { path, validTill: record.validTill };
  }

  /**
   * Reports the cached file at once. If none is cached, or it has expired, also downloads the file and reports it; the
   * progress is reported only when none is cached. Rejects only if there is no file at all.
   */
  async getFileStream(
    url: string,
    onEvent: (event: FileEvent) => void,
    { key = url, headers }: { key?: string; headers?: Record<string, string> } = {},
  ): Promise<void> {
    const cached = await this.getFileFromCache(key).catch((error: unknown) => {
      LogUtil.e(`CacheManager: Failed to load cached file for ${url} with error:\n${String(error)}`);
      return null;
    });
    if (cached) onEvent({ file: cached });
    if (cached && cached.validTill >= Date.now()) return;
    try {
      await this.webHelper.downloadFile(url, event => (!cached || 'file' in event) && onEvent(event), {
        key,
        headers,
      });
    } catch (error) {
      if (!cached) throw error;
    }
  }
}

/** Its files are deleted when the user clears the cache. */
export class VeskDefaultCacheManager extends VeskFileCacheManager {
  private static shared?: VeskDefaultCacheManager;

  static get instance() {
    return (this.shared ??= new VeskDefaultCacheManager('defaultCache', 'temporary'));
  }
}

/** Its files stay when the user clears the cache. */
export class VeskDownloadCacheManager extends VeskFileCacheManager {
  private static shared?: VeskDownloadCacheManager;

  static get instance() {
    return (this.shared ??= new VeskDownloadCacheManager('download', 'documents'));
  }
}
