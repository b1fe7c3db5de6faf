import { device } from '@/platform/device/device';
import { LogUtil } from '@/platform/log_util';
import { pickMedia, takePhoto } from '@/platform/media/media_picker';
import { VeskFileUploadType, VeskUploaderUtil } from '@/vesk_base/file/vesk_uploader_util';
import { PermissionGroup, PermissionUtil } from '@/vesk_base/utils/permission_util';
import { ToastUtil } from '@/vesk_base/utils/toast_util';

import type { DigitalHomeRoomEntity } from '../../../entity/houses/room_entity';

const MOST_PICKED = 5;

/**
 * New photos for a room. Each way answers a copy of it with those that have reached the storage, or null for none,
 * and tells when there may be something to wait for.
 */
export class DigitalImageUploadUtil {
  static sendImImgOfSelectImg = (room: DigitalHomeRoomEntity, onWait: () => void) =>
    upload(room, onWait, PermissionGroup.photos, () => pickMedia('images', { limit: MOST_PICKED }));

  static sendImgOfCamera = (room: DigitalHomeRoomEntity, onWait: () => void) =>
    upload(room, onWait, PermissionGroup.camera, async () => {
      const path = await takePhoto();
      return path ? [path] : [];
    });
}

async function upload(
  room: DigitalHomeRoomEntity,
  onWait: () => void,
  permission: PermissionGroup,
  pick: () => Promise<string[]>,
) {
  try {
    if (!(await PermissionUtil.requestGroup([PermissionGroup.storage, permission]))) return null;
    // A phone's picker may close long before the photos have come from the cloud. A browser may never tell of a refusal.
    const isPhone = !!device.osType;
    if (isPhone) onWait();
    const paths = await pick();
    if (!paths.length) return null;
    if (!isPhone) onWait();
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
