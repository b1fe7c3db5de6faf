import { files } from '@/platform/storage/files';
import { CacheUtil } from '@/vesk_base/file/cache_util';
import { VeskDefaultCacheManager, VeskDownloadCacheManager } from '@/vesk_base/file/vesk_file_cache_manager';
import { SpUtil } from '@/vesk_base/utils/sp_util';

/** The user's files: picked, photographed, compressed or recorded media, and downloads from chats and orders. */
const places = (): [folder: string, name: RegExp][] => [
  [files.temporary, /\/(picked|defaultCache|\d+\.jpg|\d+_[^/]+\.mp4)$/],
  [files.documents, /\/(unsent|\d+\.wav)$/],
  [`${files.documents}/download`, /\/[^/.]+$/],
];

/** Folders with files whose names begin with their creation time in milliseconds. */
const datedPlaces = () => [
  files.documents,
  `${files.documents}/unsent`,
  files.temporary,
  `${files.temporary}/picked`,
  `${files.temporary}/defaultCache/群沟通/图片`,
  `${files.temporary}/defaultCache/群沟通/视频`,
];

/** Milliseconds after which a file is deleted, the same as for downloads. */
const LIFE = 30 * 24 * 3600 * 1000;

// A folder does not exist before its first file.
const list = (folder: string) => files.list(folder).catch(() => []);

/** Deletes the user's files but not the app's own: message templates, updates and unpacked assets. Never rejects. */
export async function dropUserFiles() {
  for (const cache of [VeskDefaultCacheManager, VeskDownloadCacheManager]) cache.instance.forgetFiles();
  for (const [folder, name] of places())
    for (const file of (await list(folder)).filter(it => name.test(it))) await CacheUtil.delDir({ file });
}

/**
 * Deletes old copies of sent media, which the servers have. Keeps files that are named in the preferences, since unsent
 * messages still need them. Never rejects.
 */
export async function dropOldFiles() {
  const preferences = SpUtil.getAllAsText();
  for (const folder of datedPlaces())
    for (const file of await list(folder)) {
      const name = file.split('/').at(-1)!;
      const [time] = /^\d{13}/.exec(name) ?? [];
      if (!time || Number(time) > Date.now() - LIFE || preferences.includes(name)) continue;
      await CacheUtil.delDir({ file });
    }
}
