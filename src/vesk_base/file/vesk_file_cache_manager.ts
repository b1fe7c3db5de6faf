import { LogUtil } from '@/platform/log_util';
import { files } from '@/platform/storage/files';

import { FileIndex } from './file_index';
import { VeskFileSystem } from './vesk_file_system';
import { type CachedFile, type FileEvent, VeskWebHelper } from './vesk_web_helper';

/** Keeps files from the net on the disk. */
class VeskFileCacheManager {
  readonly fileSystem: VeskFileSystem;
  private readonly index: FileIndex;
  private readonly webHelper: VeskWebHelper;

  constructor(name: string, root: 'temporary' | 'documents') {
    this.fileSystem = new VeskFileSystem(name, root);
    this.index = new FileIndex(name);
    this.webHelper = new VeskWebHelper(this.index, this.fileSystem);
  }

  /** For when the files themselves are gone: their names tell what a user has had. */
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
   * Hands on the cached file at once. When there is none, or an expired one, the file from the net follows; with
   * none, so does the progress. The promise ends when nothing more is to come, and fails when no file has come.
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

/** Its files go when the user cleans the cache. */
export class VeskDefaultCacheManager extends VeskFileCacheManager {
  private static shared?: VeskDefaultCacheManager;

  static get instance() {
    return (this.shared ??= new VeskDefaultCacheManager('defaultCache', 'temporary'));
  }
}

/** Its files stay when the user cleans the cache. */
export class VeskDownloadCacheManager extends VeskFileCacheManager {
  private static shared?: VeskDownloadCacheManager;

  static get instance() {
    return (this.shared ??= new VeskDownloadCacheManager('download', 'documents'));
  }
}
