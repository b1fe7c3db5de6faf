import { LogUtil } from '@/platform/log_util';
import { pickMedia } from '@/platform/media/media_picker';
import { CustomMessageFileStatus } from '@/vesk_base/entity/custom_message_file_entity';
import { VeskFileUploadType, VeskUploaderUtil } from '@/vesk_base/file/vesk_uploader_util';
import { PermissionGroup, PermissionUtil } from '@/vesk_base/utils/permission_util';
import { ToastUtil } from '@/vesk_base/utils/toast_util';

import { Global } from '../../../config/global';

/**
 * Lets the user choose a photo for the profile, uploads it and returns its URL. Null if the user cancels, if the upload
 * fails (the uploader shows a toast), or if another user has signed in meanwhile.
 */
export async function uploadPickedImage(): Promise<string | null> {
  const owner = Global.getUserId();
  try {
    if (!(await PermissionUtil.requestGroup([PermissionGroup.storage, PermissionGroup.photos]))) return null;
    const [file] = await VeskUploaderUtil.uploadFiles(await pickMedia('images'), VeskFileUploadType.IMAGE);
    if (file?.fileStatus !== CustomMessageFileStatus.success || owner !== Global.getUserId()) return null;
    return file.fileUrl || null;
  } catch (error) {
    LogUtil.e(error);
    ToastUtil.showNegativeToast('图片上传失败');
    return null;
  }
}
