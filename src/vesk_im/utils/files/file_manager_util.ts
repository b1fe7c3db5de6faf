import { files } from '@/platform/storage/files';
import { VeskFileUtil } from '@/vesk_base/file/vesk_file_util';
import { PermissionUtil } from '@/vesk_base/utils/permission_util';
import { ToastUtil } from '@/vesk_base/utils/toast_util';

/** The folders for the types of files that users save from chats. */
export enum SaveTypePath {
  ServiceGroupImg = '图片',
  ServiceGroupVideo = '视频',
  ServiceGroupSound = '语音',
  ServiceGroupFile = '文件',
}

/** The paths of the message module's files. */
export class FileManagerUtil {
  static async getRootDirPath() {
    return files.documents;
  }

  static async getMsgTemplateDirPath() {
    const path = `${await FileManagerUtil.getRootDirPath()}/MsgTemplate`;
    await files.makeFolder(path);
    return path;
  }

  /** Returns null and shows a toast if the user denies access to the storage. */
  static async getSavePath(type: SaveTypePath, fileName: string, { groupId = '' } = {}) {
    if (await PermissionUtil.storage())
      return VeskFileUtil.getSavePath(type, false, fileName, groupId, '群沟通');
    ToastUtil.show('请打开存储权限');
    return null;
  }
}
