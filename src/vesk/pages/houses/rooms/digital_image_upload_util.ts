import { LogUtil } from '@/platform/log_util';
import { pickMedia, takePhoto } from '@/platform/media/media_picker';
import { VeskFileUploadType, VeskUploaderUtil } from '@/vesk_base/file/vesk_uploader_util';
import { PermissionGroup, PermissionUtil } from '@/vesk_base/utils/permission_util';
import { ToastUtil } from '@/vesk_base/utils/toast_util';

import type { DigitalHomeRoomEntity } from '../../../entity/houses/room_entity';

const MOST_PICKED = 5;

/**
 * New photos for a room. Each way answers a copy of it with those that have reached the storage, or null for none,
 * and tells when the user has chosen and the upload begins.
 */
export class DigitalImageUploadUtil {
  static sendImImgOfSelectImg = (room: DigitalHomeRoomEntity, onChosen: () => void) =>
    upload(room, onChosen, PermissionGroup.photos, () => pickMedia('images', { limit: MOST_PICKED }));

  static sendImgOfCamera = (room: DigitalHomeRoomEntity, onChosen: () => void) =>
    upload(room, onChosen, PermissionGroup.camera, async () => {
      const path = await takePhoto();
      return path ? [path] : [];
    });
}

async function upload(
  room: DigitalHomeRoomEntity,
  onChosen: () => void,
  permission: PermissionGroup,
  pick: () => Promise<string[]>,
) {
  try {
    if (!(await PermissionUtil.requestGroup([PermissionGroup.storage, permission]))) return null;
    const paths = await pick();
    if (!paths.length) return null;
    onChosen();
    const files = await VeskUploaderUtil.uploadFiles(paths, VeskFileUploadType.IMAGE);
    // A file that has failed has no address.
    const urls = files.flatMap(it => it.fileUrl ?? []);
    return urls.length ? room.withPhotos(urls) : null;
  } catch (error) {
    LogUtil.e(error);
    ToastUtil.showNegativeToast('图片上传失败');
    return null;
  }
}
