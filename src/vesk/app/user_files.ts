import { files } from '@/platform/storage/files';
import { CacheUtil } from '@/vesk_base/file/cache_util';
import { VeskDefaultCacheManager, VeskDownloadCacheManager } from '@/vesk_base/file/vesk_file_cache_manager';

/** What a user has picked, shot, compressed or recorded, and what she has fetched from chats and orders. */
const places = (): [folder: string, name: RegExp][] => [
  [files.temporary, /\/(picked|defaultCache|\d+\.jpg)$/],
  [files.documents, /\/\d+\.wav$/],
  [`${files.documents}/download`, /\/[^/.]+$/],
];

/** The app's own files stay: its templates, its update, and what the system unpacks for it. Never fails. */
export async function dropUserFiles() {
  for (const cache of [VeskDefaultCacheManager, VeskDownloadCacheManager]) cache.instance.forgetFiles();
  for (const [folder, name] of places()) {
    // A folder is made with its first file.
    const paths = await files.list(folder).catch(() => []);
    for (const file of paths.filter(it => name.test(it))) await CacheUtil.delDir({ file });
  }
}
