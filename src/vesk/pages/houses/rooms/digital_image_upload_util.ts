import { LogUtil } from '@/platform/log_util';
import { pickMedia, takePhoto } from '@/platform/media/media_picker';
import { VeskFileUploadType, VeskUploaderUtil } from '@/vesk_base/file/vesk_uploader_util';
import { PermissionGroup, PermissionUtil } from '@/vesk_base/utils/permission_util';

import type { DigitalHomeRoomEntity } from '../../../entity/houses/room_entity';

const MOST_PICKED = 5;

/** New photos for a room. Each way answers a copy of it with those that have reached the storage, or null for none. */
export class DigitalImageUploadUtil {
  static sendImImgOfSelectImg = (room: DigitalHomeRoomEntity) =>
    upload(room, PermissionGroup.photos, () => pickMedia('images', { limit: MOST_PICKED }));

  static sendImgOfCamera = (room: DigitalHomeRoomEntity) =>
    upload(room, PermissionGroup.camera, async () => {
      const path = await takePhoto();
      return path ? [path] : [];
    });
}

async function upload(
  room: DigitalHomeRoomEntity,
  permission: PermissionGroup,
  pick: () => Promise<string[]>,
) {
  try {
    if (!(await PermissionUtil.requestGroup([PermissionGroup.storage, permission]))) return null;
    const files = await VeskUploaderUtil.uploadFiles(await pick(), VeskFileUploadType.IMAGE);
    // A file that has failed has no address.
    const urls = files.flatMap(it => it.fileUrl ?? []);
    return urls.length ? room.withPhotos(urls) : null;
  } catch (error) {
    LogUtil.e(error);
    return null;
  }
}
