import { LogUtil } from '@/platform/log_util';
import { mediaTools } from '@/platform/media/media_tools';
import { files } from '@/platform/storage/files';

import { VeskFileUtil } from './vesk_file_util';

const SMALL_ENOUGH = 200 * 1024;
/** Newer Android phones may store photos in this format, which browsers and older phones cannot show. */
const HEIC = /\.hei[cf]$/i;
/** Pairs of a file size in bytes and the JPEG quality for files above it. */
const QUALITIES = [
  [4 << 20, 0.5],
  [2 << 20, 0.6],
  [1 << 20, 0.7],
  [512 << 10, 0.8],
  [256 << 10, 0.9],
  [0, 1],
] as const;

/** Pixels. Larger pictures shrink until one side has reached this size. */
const MIN_SIZE = { width: 1920, height: 1080 };

const digit = (from = 0) => from + Math.floor(Math.random() * (10 - from));

export class ImageCompressUtils {
  /** Returns the path of a compressed JPEG, or `path` itself when the file is small already. */
  static async imageCompressAndGetFile(path: string): Promise<string> {
    const size = await files.size(path);
    if (size === null) throw new Error('The picture is gone');
    if (size < SMALL_ENOUGH && !HEIC.test(path)) return path;
    const [, quality] = QUALITIES.find(([limit]) => size > limit)!;
    const target = `${files.temporary}/${Date.now()}${ImageCompressUtils.randomBit(10)}.jpg`;
    await mediaTools.compressPicture(path, target, quality, MIN_SIZE);
    LogUtil.v(`压缩前：${VeskFileUtil.getRollupSize(size)}`);
    LogUtil.v(`压缩后：${VeskFileUtil.getRollupSize(await files.size(target))}`);
    return target;
  }

  /** `length` random digits, never starting with 0. */
  static randomBit(length: number): string {
    return Array.from({ length }, (_, index) => digit(index ? 0 : 1)).join('');
  }
}
