import { files } from '@/platform/storage/files';
import { CacheUtil } from '@/vesk_base/file/cache_util';
import { VeskDefaultCacheManager, VeskDownloadCacheManager } from '@/vesk_base/file/vesk_file_cache_manager';
import { SpUtil } from '@/vesk_base/utils/sp_util';

/** What a user has picked, shot, compressed or recorded, and what she has fetched from chats and orders. */
const places = (): [folder: string, name: RegExp][] => [
  [files.temporary, /\/(picked|defaultCache|\d+\.jpg|\d+_[^/]+\.mp4)$/],
  [files.documents, /\/(unsent|\d+\.wav)$/],
  [`${files.documents}/download`, /\/[^/.]+$/],
];

/** Where files have names that begin with the milliseconds since the epoch. */
const datedPlaces = () => [
  files.documents,
  `${files.documents}/unsent`,
  files.temporary,
  `${files.temporary}/picked`,
  `${files.temporary}/defaultCache/群沟通/图片`,
  `${files.temporary}/defaultCache/群沟通/视频`,
];

/** Milliseconds after which a file is no longer worth its room, as with downloads. */
const LIFE = 30 * 24 * 3600 * 1000;

// A folder is made with its first file.
const list = (folder: string) => files.list(folder).catch(() => []);

/** The app's own files stay: its templates, its update, and what the system unpacks for it. Never fails. */
export async function dropUserFiles() {
  for (const cache of [VeskDefaultCacheManager, VeskDownloadCacheManager]) cache.instance.forgetFiles();
  for (const [folder, name] of places())
    for (const file of (await list(folder)).filter(it => name.test(it))) await CacheUtil.delDir({ file });
}

/**
 * Drops what was sent long ago: it lies with the servers. What the preferences name is still wanted, as by a message
 * that has not left. Never fails.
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
