import { md5 } from 'js-md5';

import { LogUtil } from '@/platform/log_util';

import { PermissionUtil } from '../utils/permission_util';
import { ToastUtil } from '../utils/toast_util';
import {
  DownloadProgressChangedNotifier,
  DownloadStatus,
} from '../view_model/download_progress_changed_notifier';
import { VeskFileUtil } from './vesk_file_util';

interface DownloadOptions {
  dirName?: string | null;
  /** If true, the default, the file stays when the user clears the cache. If false, it is deleted. */
  externalStorage?: boolean;
  fileName?: string | null;
  groupId?: string;
  modulePath?: string;
}

const log = (text: string) => LogUtil.v(text, { tag: 'VeskDownloadUtil' });

/** Downloads files into a cache, and finds them there by their URL. */
export class VeskDownloadUtil {
  static readonly instance = new VeskDownloadUtil();

  /**
   * Returns the file's path, or null after a failure. `DownloadProgressChangedNotifier` publishes the progress under
   * `markId`.
   */
  async download(
    markId: string,
    url: string,
    {
      dirName = null,
      externalStorage = true,
      fileName,
      groupId = '',
      modulePath = '群沟通',
    }: DownloadOptions = {},
  ): Promise<string | null> {
    if (!(await PermissionUtil.storage())) {
      ToastUtil.show('请打开存储权限');
      return null;
    }
    const key = md5(url);
    const name = fileName ?? VeskFileUtil.getUrlFileName(url);
    const type = VeskFileUtil.getFileType(name);
    const folder = VeskFileUtil.getSaveDir(dirName, groupId, modulePath);
    log(`${key}   下载信息`);
    log(`${key}   名称：${name}`);
    log(`${key}   类型：${type}`);
    log(`${key}   保存文件夹：${folder}`);
    log(`${key}   下载地址：${url}`);
    log(`${key}   是否外部存储：${externalStorage}`);

    const publish = (status: DownloadStatus, progress: number, filePath = url) =>
      DownloadProgressChangedNotifier.instance.downloadProgressChanged({
        markId,
        filePath,
        progress,
        status,
      });

    return new Promise(resolve => {
      VeskFileUtil.downloadFileStream(url, type, externalStorage, folder, name, event => {
        if ('file' in event) {
          log(`${key}   下载完成,路径在${event.file.path}`);
          publish(DownloadStatus.downloaded, 1, event.file.path);
          // May be an expired cached file: the fresh one is published when it has arrived.
          resolve(event.file.path);
        } else {
          log(`${key}   下载中,当前进度为${(event.progress * 100).toFixed(2)}%`);
          publish(DownloadStatus.downloading, event.progress);
        }
      })
        .catch(error => {
          log(`${key}   下载失败,原因${String(error)}`);
          publish(DownloadStatus.downloadFailed, 0);
          resolve(null);
        })
        .finally(() => log(`${key}   下载结束`));
    });
  }

  async fileExist(url: string, options?: { externalStorage?: boolean }): Promise<boolean> {
    return (await this.localFilePath(url, options)) !== null;
  }

  async localFilePath(url: string, { externalStorage = true } = {}): Promise<string | null> {
    return (await VeskFileUtil.getFileInfoFormCache(url, externalStorage))?.path ?? null;
  }
}
