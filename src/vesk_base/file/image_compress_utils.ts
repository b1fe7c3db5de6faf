import { LogUtil } from '@/platform/log_util';
import { mediaTools } from '@/platform/media/media_tools';
import { files } from '@/platform/storage/files';

import { VeskFileUtil } from './vesk_file_util';

const SMALL_ENOUGH = 200 * 1024;
/** Newer Androids may keep photos so, which neither browsers nor older phones show. */
const LITTLE_KNOWN = /\.hei[cf]$/i;
/** Above so many bytes, this quality. */
const QUALITIES = [
  [4 << 20, 0.5],
  [2 << 20, 0.6],
  [1 << 20, 0.7],
  [512 << 10, 0.8],
  [256 << 10, 0.9],
  [0, 1],
] as const;

/** Pixels. One side of a picture that is sent has no more. */
const LEAST = { width: 1920, height: 1080 };

const digit = (from = 0) => from + Math.floor(Math.random() * (10 - from));

export class ImageCompressUtils {
  /** The path of a JPEG that is quick to send; a small picture stays as it is. */
  static async imageCompressAndGetFile(path: string): Promise<string> {
    const size = await files.size(path);
    if (size === null) throw new Error('The picture is gone');
    if (size < SMALL_ENOUGH && !LITTLE_KNOWN.test(path)) return path;
    const [, quality] = QUALITIES.find(([limit]) => size > limit)!;
    const target = `${files.temporary}/${Date.now()}${ImageCompressUtils.randomBit(10)}.jpg`;
    await mediaTools.compressPicture(path, target, quality, LEAST);
    LogUtil.v(`压缩前：${VeskFileUtil.getRollupSize(size)}`);
    LogUtil.v(`压缩后：${VeskFileUtil.getRollupSize(await files.size(target))}`);
    return target;
  }

  /** So many random digits, the first of them no 0. */
  static randomBit(length: number): string {
    return Array.from({ length }, (_, index) => digit(index ? 0 : 1)).join('');
  }
}
