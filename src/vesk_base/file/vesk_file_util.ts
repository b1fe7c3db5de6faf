import { md5 } from 'js-md5';

import { LogUtil } from '@/platform/log_util';
import { fileViewer } from '@/platform/storage/file_viewer';
import { files } from '@/platform/storage/files';
import { twoDigits } from '@/platform/two_digits';

import { LocalFileEntity } from '../entity/local_file_entity';
import { SpUtil } from '../utils/sp_util';
import { TextUtils } from '../utils/text_utils';
import { ToastUtil } from '../utils/toast_util';
import { VeskDefaultCacheManager, VeskDownloadCacheManager } from './vesk_file_cache_manager';
import type { FileEvent } from './vesk_web_helper';

const LOCAL_FILES = 'local_file_entities';
const UNITS = ['B', 'KB', 'MB', 'GB'];
/** In characters: file systems refuse names of more than 255 bytes, and a character can take four. */
const NAME_LENGTH = 40;
const TYPE_LENGTH = 15;

/** As many as the file cache keeps (see `file_index.ts`). */
const MOST_LOCAL_FILES = 200;

const isSameFile = (...paths: (string | null)[]) =>
  new Set(paths.map(it => VeskFileUtil.getAbsolutePath(it ?? ''))).size === 1;

const shorten = (text: string, length: number) => [...text].slice(0, length).join('');

const cacheFor = (externalStorage: boolean) =>
  externalStorage ? VeskDownloadCacheManager.instance : VeskDefaultCacheManager.instance;

/** Names, folders and sizes of files, and the app's list of downloaded ones. */
export class VeskFileUtil {
  /** The app's library folder on iOS, whose path changes with each app update; null on other systems. */
  static get localPath() {
    return files.library;
  }

  /** Corrects a stored path whose library folder has moved with an app update on iOS. */
  static getAbsolutePath(path: string): string {
    const { localPath } = VeskFileUtil;
    const start = path.lastIndexOf('/Library/');
    return localPath && start >= 0 ? localPath + path.slice(start + '/Library'.length) : path;
  }

  /** The folder of a module's files, relative to the cache's folder. */
  static getSaveDir(dirName: string | null, groupId: string, modulePath: string): string {
    return [modulePath, dirName, groupId && md5(groupId)].filter(Boolean).join('/');
  }

  /** The path for a file that the app creates itself; without a `fileName`, the path of its folder. */
  static async getSavePath(
    dirName: string | null,
    externalStorage: boolean,
    fileName: string | null,
    groupId: string,
    modulePath: string,
  ): Promise<string> {
    const { fileSystem } = cacheFor(externalStorage);
    const saveDir = VeskFileUtil.getSaveDir(dirName, groupId, modulePath);
    const folder = await fileSystem.createPath(saveDir);
    return fileName
      ? fileSystem.createFile(`${saveDir}/${VeskFileUtil.getLocalFileName(fileName)}`)
      : folder!;
  }

  static getUrlFileName(url: string) {
    return VeskFileUtil.getLocalFileName(url).split('?')[0]!;
  }

  static getLocalFileName(path: string) {
    return TextUtils.withoutBidiMarks(path.slice(path.lastIndexOf('/') + 1));
  }

  static getFileNameOfPath(path?: string | null) {
    return VeskFileUtil.getLocalFileName(path ?? '');
  }

  /** Without the extension. */
  static getFileName(name: string) {
    return name.includes('.') ? name.slice(0, name.lastIndexOf('.')) : name;
  }

  /** The extension, or the whole name if it has none. */
  static getFileType(name?: string | null) {
    return name?.includes('.') ? name.slice(name.lastIndexOf('.') + 1).split('?')[0]! : (name ?? '');
  }

  /** A size to show to the user, such as "5.50MB"; empty for null and 0. */
  static getRollupSize(size?: number | null): string {
    if (!size || size <= 0) return '';
    let unit = 0;
    let rest = 0;
    while (size >= 1024 && unit < UNITS.length - 1) {
      rest = size % 1024;
      size = Math.floor(size / 1024);
      unit++;
    }
    const hundredths = Math.floor((rest * 100) / 1024);
    return `${size}${hundredths ? `.${twoDigits(hundredths)}` : ''}${UNITS[unit]}`;
  }

  /** Downloads a file into the cache under its own name. See `VeskFileCacheManager.getFileStream`. */
  static async downloadFileStream(
    url: string,
    fileType: string,
    externalStorage: boolean,
    saveDir: string,
    fileName: string,
    onEvent: (event: FileEvent) => void,
  ): Promise<void> {
    const name = VeskFileUtil.getLocalFileName(fileName || url);
    if (['', '.', '..'].includes(name)) throw new Error(`No file name: ${fileName}`);
    const baseName = shorten(VeskFileUtil.getFileName(name), NAME_LENGTH);
    const type = shorten(VeskFileUtil.getLocalFileName(fileType), TYPE_LENGTH);
    const headers = {
      'file-name': encodeURIComponent(`${saveDir}/${baseName}`),
      'file-type': encodeURIComponent(type),
    };
    await cacheFor(externalStorage).getFileStream(url, onEvent, { key: md5(url), headers });
  }

  static getFileInfoFormCache(url: string, externalStorage: boolean) {
    return cacheFor(externalStorage).getFileFromCache(md5(url));
  }

  /** Opens a file in the system's viewer. */
  static async openFile(path?: string | null): Promise<void> {
    try {
      const result = path ? await fileViewer.open(path) : 'notFound';
      LogUtil.v(result);
      if (result === 'notFound') ToastUtil.show('文件不存在!');
    } catch (error) {
      LogUtil.e(`打开文件失败${String(error)}`);
    }
  }

  static storeLocFileEntity(entity: LocalFileEntity) {
    const others = VeskFileUtil.getLocFileEntities().filter(
      it => it.fileLocPath === null || !isSameFile(it.fileLocPath, entity.fileLocPath),
    );
    return SpUtil.putObjectList(LOCAL_FILES, [...others, entity].slice(-MOST_LOCAL_FILES));
  }

  /** The list of downloaded files, the oldest first. */
  static getLocFileEntities(): LocalFileEntity[] {
    return SpUtil.getObjList(LOCAL_FILES, it => LocalFileEntity.fromJson(it));
  }
}
